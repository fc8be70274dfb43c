// What the lion's machine is made of: symbols, sounds, and what its parts say to each other.
#pragma once

#include "SlotsGameTypes.h"

namespace NS_FORTUNE_WILD {
using namespace NS_SLOTS;

struct RezivivEdodDefine {
	// The first one is the lion, which is as high as the reels. The first wild is what a gold frame leaves.
	enum SYMBOL_TYPE { SYMBOL_H1 = 1001, SYMBOL_WILD1 = 1101, SYMBOL_SCATTER = 1201, SYMBOL_WILD2 = 1301 };

	static Text GetAudioFile(const Text &key);
};

struct REZIVIVEDOD_EVENT_TYPE {
	static constexpr const char *EVT_FORTUNE_GET_SCATTER_REWARD = "evt_fortune_wild_get_scatter_reward";
	static constexpr const char *EVT_FORTUNE_WILD_SWITCH_GAME_TYPE = "evt_fortune_wild_switch_game_type";
	static constexpr const char *EVT_FORTUNE_WILD_GET_WHEEL_RES = "evt_fortune_wild_get_wheel_res";
	static constexpr const char *EVT_FORTUNE_WILD_SETUP_RES_OK = "evt_fortune_wild_setup_res_ok";
	static constexpr const char *EVT_FORTUNE_WILD_POPUP_WHEEL = "evt_fortune_wild_popup_wheel";
};
}
