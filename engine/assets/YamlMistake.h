#pragma once

#include "engine/core/Error.h"

namespace Engine {
// Finds the cause of what a parser could not read, which is often in a line before: "line 7: this { is not closed". None when none of
// the usual mistakes is there before the end of `lastLine`.
std::optional<Text> FindYamlMistake(const Text &text, int lastLine);
}
