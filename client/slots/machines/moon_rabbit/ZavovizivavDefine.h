#pragma once

#include "client/core/MachineRules.h"
#include "client/slots/messages/Slots.h"

namespace NS_SLOTS {
// The symbol codes, sounds and events that Moon Rabbit shares with its server and templates.
struct ZavovizivavDefine {
	enum SYMBOL_TYPE {
		// The jackpots of the fortune game.
		SYMBOL_MINI = FortuneGameRules::MINI_CODE,
		SYMBOL_MINOR,
		SYMBOL_MAJOR,
		SYMBOL_GRAND,
		SYMBOL_H1 = 1001,
		SYMBOL_H5 = 1005,
		SYMBOL_L1,
		SYMBOL_L6 = 1011,
		SYMBOL_WILD = 1101,
		SYMBOL_SCATTER = 1201
	};

	// The payouts of the jackpots, in multiples of the bet.
	enum JACKPOT { MINI = 20, MINOR = 40, MAJOR = 200, GRAND = 1000 };

	static bool IsSimpleSymbol(int code) { return code >= SYMBOL_L1 && code <= SYMBOL_L6; }
	static bool IsScatterSymbol(int code) { return code == SYMBOL_SCATTER; }
	static bool IsWildSymbol(int code) { return code == SYMBOL_WILD; }

	static const std::map<Text, Text> AUDIO_FILES;
	// The file of a sound; empty when the machine has none.
	static Text GetAudioFile(const Text &key);
};

struct ZAVOVIZIVAV_EVENT_TYPE {
	// Every wild throws its coins into the bowl.
	static constexpr const char *EVT_FORTUNE_FLY_COIN = "evt_fortune_fly_coin";
	// The bowl overflows.
	static constexpr const char *EVT_TRIGGER_FORTUNE_GAME = "evt_trigger_fortune_game";
	// Highlights the moons and wilds that have won free games.
	static constexpr const char *EVT_GET_FREE_GAME_EFFECT = "evt_get_free_game_effect";
};
}
