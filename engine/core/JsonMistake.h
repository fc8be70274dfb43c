#pragma once

#include "Text.h"

namespace Engine {
// Describes the mistake at which the parser has stopped: "line 7: a comma is missing". A missing or superfluous comma is reported at the
// end of the value before it. `otherwise` is what the parser itself says.
Text DescribeJsonMistake(std::string_view text, size_t stopped, const Text &otherwise);
}
