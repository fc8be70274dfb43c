#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// What a machine has answered while it was tried, to compare it with what its classes read.
class MachineAnswers {
public:
	void Add(const Json &answer) { Add(answer, ""); }
	// The machine is called as in its bundles, "teahouse". `logicFile` is the source of its own rules, if it has some.
	void CheckReads(const ProjectNames &names, Mistakes &mistakes, const Text &machine, const Text &logicFile) const;

private:
	void Add(const Json &value, const Text &owner);
	// Whether an object has the member; of an unknown owner, any.
	bool Has(const Text &owner, const Text &name) const;
	// The member that was probably meant; empty when there is none.
	Text FindMeant(const ProjectNames &names, const Text &owner, const Text &word) const;

	// The members of each object, by its own name. The answers themselves have none.
	std::map<Text, std::set<Text>> members;
};
}
