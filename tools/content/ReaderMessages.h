#pragma once

#include "Mistakes.h"

// What the game's own readers say about its content, with the place where the mistake really stands.
namespace Rivu::ReaderMessages {
// Takes what they have logged, without the place in the program.
std::vector<Text> Take();
// "ct_fish, row 1106, score: .." gets the line of its row.
Mistake InTable(const Text &message);
// What is wrong in a piece or a clip gets the place of the wrong word.
Mistake InTemplate(const Text &message);
}
