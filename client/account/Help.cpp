// Where no customer service of the platform answers, the game answers what players ask most.
#include "Popup.h"
#include "Sdk.h"

namespace Rivu {
[[maybe_unused]] static const bool isThere = (Sdk::On("elvaShow", [](const Json &) { Popup::Show("ui_lobby", "help"); }), true);
}
