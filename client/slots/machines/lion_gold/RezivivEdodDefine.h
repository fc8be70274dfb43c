#pragma once

#include "client/slots/framework/SlotsGameTypes.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

// Symbols, sounds and events of Lion Gold.
struct RezivivEdodDefine {
	// SYMBOL_H1 is the lion, which is as high as the reels. SYMBOL_WILD1 appears where a gold frame turns wild.
	enum SYMBOL_TYPE { SYMBOL_H1 = 1001, SYMBOL_WILD1 = 1101, SYMBOL_SCATTER = 1201, SYMBOL_WILD2 = 1301 };

	static Text GetAudioFile(const Text &key);
};

struct REZIVIVEDOD_EVENT_TYPE {
	// Highlights the scatters that have won the wheel.
	static constexpr const char *EVT_FORTUNE_GET_SCATTER_REWARD = "evt_fortune_wild_get_scatter_reward";
	// The reels play another game.
	static constexpr const char *EVT_FORTUNE_WILD_SWITCH_GAME_TYPE = "evt_fortune_wild_switch_game_type";
	// The server has answered the wheel. Its argument is false for a refusal.
	static constexpr const char *EVT_FORTUNE_WILD_GET_WHEEL_RES = "evt_fortune_wild_get_wheel_res";
	// The result is in the model.
	static constexpr const char *EVT_FORTUNE_WILD_SETUP_RES_OK = "evt_fortune_wild_setup_res_ok";
	// The wheel opens over the reels.
	static constexpr const char *EVT_FORTUNE_WILD_POPUP_WHEEL = "evt_fortune_wild_popup_wheel";
};
}
