#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"
#include "sandbox/slots/MachineLogic.h"

namespace Rivu {
// Plays a slot machine for a while, as the sandbox deals it, and finds what its rules alone do not show.
class MachineTrial {
public:
	MachineTrial(const ProjectNames &names, Mistakes &mistakes, Text machine, Json rules);
	void Check();

private:
	// Who leaves in the middle of a feature has to find the same one again.
	void CheckReturn();
	Text SpinAlsoLater(MachineLogic &logic, const Account &account) const;
	void CheckPayback();
	// What a picture of the tour adds has to change what the player gets there.
	void CheckTour();
	// The machine's classes have to read what its logic sends.
	void CheckReads();
	// The source of a machine with a logic of its own; empty for all others.
	Text FindLogic() const;

	const ProjectNames &names;
	Mistakes &mistakes;
	const Text machine;
	const Json rules;
	// The file with the rules.
	const Text file;
	const Text logicFile;
};
}
