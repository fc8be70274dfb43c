#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Generates assets that the game asks for and nobody has drawn yet: working templates, made from the description
// of their components, and pictures and sounds that fit their names. content/made/ lists what is needed.
class PlaceholderMaker {
public:
	// Reads the lists in that folder, if there is one: players have none. From then on, bundles in folders also contain their missing
	// files.
	static void Open(const Text &folder);
	// The bundles with generated files.
	static std::set<Text> Bundles();
	// The names of the files that are generated for a bundle.
	static std::vector<Text> Files(const Text &bundle);
	// Returns the content of one of them.
	static Text Make(const Text &bundle, const Text &file);
};
}
