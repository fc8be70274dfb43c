#pragma once

#include "engine/core/Texts.h"

namespace Rivu {
// Finds misspelt names in a walk. With a scene, a saved value or a track that does not exist a step would simply do nothing.
class WalkWords {
public:
	// The extent of the check: names alone, or also nodes and words on the screen, without which a step fails when it is played.
	enum class Extent { NAMES, ALL_WORDS };
	// Describes the mistake in a value; empty when there is none. The pattern of its command tells what it names: SCENE, NOTE, TRACK ..
	static Text FindMistake(const Text &kind, const Text &value, Extent extent);
	// What this saved value of the server, or thing of the player, may be: "1", "yes", "[1, 2]"; empty when it may be anything.
	static Text ExampleOf(const Text &name);
	// Notes words that a player has typed or received: they can appear on the screen later.
	static void Learn(const Text &words);

private:
	static Text FindInState(const Text &state, Extent extent);
	static Text FindInNode(const Text &node);
	static Text FindMisspelt(const Text &words);
	// Finds members that no saved value has: {"hasMetFeature": true}
	static Text FindInObject(const Text &value);
};
}
