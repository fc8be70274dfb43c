// A page with frequent questions, for platforms without a customer service.
#include "AtStart.h"
#include "Popup.h"
#include "Sdk.h"

namespace Rivu {
AT_START
{
	Sdk::On("elvaShow", [](const Json &) { Popup::Show("ui_lobby", "help"); });
}
}
