#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Finds names that are only nearly those of others, when all else has been checked.
class SpellingChecker {
public:
	SpellingChecker(const ProjectNames &names, Mistakes &mistakes) : names(names), mistakes(mistakes) {}
	// Finds misspelt names in the code.
	void CheckNamesUsedOnce();
	// Names the key in the table of texts that was misspelt, in place of the texts that are missing for it.
	void ReportMisspeltKeys();

private:
	const ProjectNames &names;
	Mistakes &mistakes;
};
}
