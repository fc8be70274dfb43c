// Makes what the game asks for by name and nobody has drawn yet: plain templates that work, out of the description
// of their components, and pictures and sounds that resemble what their names say. content/made/ lists what is asked for.
#pragma once

#include "Texts.h"

namespace Engine {
class PlaceholderMaker {
public:
	// From then on, folders of sources hold the missing files, too.
	static void Open(const Text &folder);
	// What a bundle holds beside what is drawn, and one of these files.
	static std::vector<Text> Files(const Text &bundle);
	static Text Make(const Text &bundle, const Text &file);
	static std::set<Text> Bundles();
};
}
