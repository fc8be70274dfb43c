#pragma once

#include "client/slots/framework/SlotsGameTypes.h"

namespace NS_FORTUNE_DRUM {
using namespace NS_SLOTS;

// Symbols, sounds and events of Dragon Drum.
struct VadudodAvuzDefine {
	// Four pictures and five letters; the scatter is a drum.
	enum SYMBOL_TYPE { SYMBOL_H1 = 1001, SYMBOL_L5 = 1009, SYMBOL_WILD = 1101, SYMBOL_SCATTER = 1102 };
	// How a spin ends. With the last six effects a reel stops beside its result, and drums knock it into place.
	enum DRUM_EFFECT {
		NORMAL,
		WITH_BONUS_NORMAL,
		WITH_BONUS_UPSIDE,
		WITH_BONUS_BOTTOM,
		ONLY_WILD_CW_1,
		ONLY_WILD_CW_2,
		ONLY_WILD_CCW_1,
		ONLY_WILD_CCW_2
	};

	// A random symbol, but no wild and no drum.
	static int GenerateRandomSymbolExpectWB();
	static Text GetAudioFile(const Text &key);
};

struct VADUDODAVUZ_EVENT_TYPE {
	// The result is there: new rewards drop in above the reels.
	static constexpr const char *EVT_SETUP_COLUMN_RESULT_OK = "evt_setup_column_result_ok";
	// Shows that a full reel has won another game.
	static constexpr const char *EVT_FORTUNE_GAME_GET_SPECIAL = "evt_fortune_game_get_special";
};
}
