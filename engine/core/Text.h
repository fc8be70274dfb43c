#pragma once

namespace Engine {
// All texts are UTF-8. Texts.h has functions for them.
using Text = std::string;
}
