#pragma once

#include "Class.h"

namespace Engine {
// Generates a template for a component: finds out which parts the component needs, and places them so that they can be used.
struct PlaceholderLayout {
	// The description of a missing template in content/made/.
	struct TemplateInfo {
		Text name;
		// "ui", "scene" or "effect".
		Text kind;
		std::vector<Text> classes;
		// Paths, some with the class of the part: "deep/text:Label", "prizes[3]".
		std::vector<Text> parts;
		// The methods that its buttons call.
		std::vector<Text> methods;
		// The names of its clips.
		std::vector<Text> states;
	};

	// Returns the sprite that fits a part's name, or "".
	using SpriteGuess = std::function<Text(const Text &partName)>;

	static Text MakeTemplate(const TemplateInfo &info, const SpriteGuess &guessSprite);
};
}
