/*
 * Gives the scatter's symbol code and the event name that sender and listeners must share.
 */
#pragma once

#include "client/slots/framework/SlotsGameTypes.h"

namespace NS_CHRISTMAS {
using namespace NS_SLOTS;

// Symbols and events of Candy Snow.
struct ChristmasDefine {
	static constexpr int SYMBOL_SCATTER = 1201;
};

struct CHRISTMAS_EVENT_TYPE {
	static constexpr const char *EVT_CHRISTMAS_SETUP_RES_OK = "evt_christmas_setup_res_ok";
};
}
