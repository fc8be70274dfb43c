#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"
#include "client/tables/SlotMachines.h"

namespace Rivu {
// Finds what slot machines lack. A machine is spread over tables, templates, texts and the sandbox's data.
class MachineChecker {
public:
	MachineChecker(const ProjectNames &names, Mistakes &mistakes) : names(names), mistakes(mistakes) {}
	void CheckMachines();

private:
	// Checks a machine's rules in sandbox/slots/machines, and whether its view fits them.
	void CheckRules(const Text &name, const Text &idInHall);
	// Checks a machine in the hall's list.
	void CheckHallEntry(const Json &machine);
	// Checks the parts that a machine of the game's own table needs in other files.
	void CheckMachineRow(const Text &name);
	bool IsBundleNameRight(const Text &name, const Config::SlotMachineLocalCfg &row);
	// Each symbol on the reels needs a picture.
	void CheckView(const Text &file, const Json &rules, const Text &bundleName);
	// Finds pictures that are larger than their cell on the reels.
	void CheckSymbolSizes(const Text &file, Node &root);
	// Each change from game to game needs a window.
	void CheckWindows(const Text &bundle, const Text &name, Node &root, const Json &rules);

	const ProjectNames &names;
	Mistakes &mistakes;
};
}
