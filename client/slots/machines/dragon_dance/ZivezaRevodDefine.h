#pragma once

#include "client/slots/framework/SlotsGameTypes.h"

namespace NS_DRAGON_DANCE {
using namespace NS_SLOTS;

// Symbols, sounds and events of Dragon Dance.
struct ZivezaRevodDefine {
	// The symbols with a special meaning; SYMBOL_BONUS is a firecracker.
	enum SYMBOL_TYPE { SYMBOL_WILD = 1101, SYMBOL_SCATTER = 1201, SYMBOL_BONUS = 1301 };

	static Text GetAudioFile(const Text &key);
};

struct ZIVEZAREVOD_EVENT_TYPE {
	static constexpr const char *EVT_GET_BONUS_GAME_EFFECT = "evt_get_bonus_game_effect";
	static constexpr const char *EVT_BONUS_REWARD_RESULT_EFFECT = "evt_bonus_reward_result_effect";
	static constexpr const char *EVT_BONUS_GET_GRAND_EFFECT = "evt_bonus_get_grand_effect";
};
}
