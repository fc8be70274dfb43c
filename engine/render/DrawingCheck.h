#pragma once

#include "engine/core/Texts.h"

namespace Engine {
// Drawings come from outside, too, and a few lines of one can take hours or gigabytes to draw. Tells what is too much in it; none when it
// can be drawn.
std::optional<Text> FindExcess(std::string_view drawing);
}
