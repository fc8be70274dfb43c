// A page with frequent questions, for platforms without a customer service.
#include "Popup.h"
#include "Sdk.h"

namespace Rivu {
[[maybe_unused]] static const bool isThere = (Sdk::On("elvaShow", [](const Json &) { Popup::Show("ui_lobby", "help"); }), true);
}
