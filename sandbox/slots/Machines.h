#pragma once

#include "MachineLogic.h"
#include "sandbox/Registered.h"

namespace Rivu {
// The machines that have rules, and so can be played. The rules of each stand in machines/<its name>.json.
struct Machines {
	// Registers the logic of a machine with rules of its own; all others are a plain MachineLogic.
	template <class Logic> struct Registration {
		explicit Registration(const char *machine)
		{
			AddNamed(Factories(), machine,
				[](Json rules, Account &account, unsigned seed) { return Obj<MachineLogic>(New<Logic>(std::move(rules), account, seed)); });
		}
	};

	// In alphabetical order.
	static std::vector<Text> Names();
	static bool Has(const Text &machine);
	static Json ReadRules(const Text &machine);
	// All machines as the hall lists them, with those to come.
	static Json ReadHall();
	static Obj<MachineLogic> Create(const Text &machine, Account &account, unsigned seed = 1);
	static Obj<MachineLogic> Create(const Text &machine, Json rules, Account &account, unsigned seed = 1);

private:
	using Factory = Obj<MachineLogic> (*)(Json rules, Account &account, unsigned seed);
	static std::map<Text, Factory> &Factories();
};
}
