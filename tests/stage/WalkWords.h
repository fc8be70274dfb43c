#pragma once

#include "Texts.h"

namespace Rivu {
// Finds misspelt names in a walk. With a scene, a note or a track that does not exist a step would simply do nothing.
class WalkWords {
public:
	// What is wrong with a value; empty when nothing is. The pattern of its command tells what it names: SCENE, NOTE, TRACK .. With
	// `isSpelling` also nodes and words on the screen are looked up, without which the step fails when it is played.
	static Text FindMistake(const Text &kind, const Text &value, bool isSpelling);
	// What a player types, or has been sent, can be read later.
	static void Learn(const Text &words);

private:
	static Text FindInState(const Text &state, bool isSpelling);
	static Text FindMisspelt(const Text &words);
};
}
