#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Checks the recipes of sounds, and the banks that tell how they are played.
class SoundChecker {
public:
	SoundChecker(const ProjectNames &names, Mistakes &mistakes) : names(names), mistakes(mistakes) {}
	void CheckRecipes();
	void CheckBank(const Text &file);
	// The names in a bundle's sounds.txt.
	void CheckList(const std::filesystem::path &file);

private:
	void CheckRecipe(const SourceCode &code, const Text &name, const Json &recipe);

	const ProjectNames &names;
	Mistakes &mistakes;
};
}
