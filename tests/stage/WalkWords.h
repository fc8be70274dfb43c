#pragma once

#include "Texts.h"

namespace Rivu {
// Finds misspelt names in a walk. With a scene, a note or a track that does not exist a step would simply do nothing.
class WalkWords {
public:
	// What is looked up: names alone, or also nodes and words on the screen, without which a step fails when it is played.
	enum class Extent { NAMES, ALL_WORDS };
	// What is wrong with a value; empty when nothing is. The pattern of its command tells what it names: SCENE, NOTE, TRACK ..
	static Text FindMistake(const Text &kind, const Text &value, Extent extent);
	// Whether this note of the server, or thing of the player, is a number.
	static bool IsNumber(const Text &note);
	// What a player types, or has been sent, can be read later.
	static void Learn(const Text &words);

private:
	static Text FindInState(const Text &state, Extent extent);
	static Text FindMisspelt(const Text &words);
};
}
