#pragma once

#include "PlaceholderParts.h"

namespace Rivu {
// Generates the template of a component, with all parts that the component needs, placed so that they can be used.
struct PlaceholderLayout {
	static Text MakeTemplate(const PlaceholderInfo &info, const SpriteGuess &guessSprite);
};
}
