#pragma once

#include "client/core/Jackpot.h"
#include "client/core/MachineRules.h"
#include "client/slots/messages/Slots.h"
#include "engine/core/Random.h"

namespace NS_SLOTS {
// Symbol codes and events of Dragon Tide.
struct DuduvidUvudovaDefine {
	enum SYMBOL_TYPE {
		SYMBOL_H1 = 1001,
		SYMBOL_H2,
		SYMBOL_H3,
		SYMBOL_H4,
		SYMBOL_L1,
		SYMBOL_L5 = 1009,
		SYMBOL_WILD = 1101,
		SYMBOL_SCATTER = 1201,
		// Any coin: strips do not say which.
		SYMBOL_BONUS = 1401,
		SYMBOL_COIN = 1501,
		SYMBOL_MINI = 1511,
		SYMBOL_MINOR,
		SYMBOL_MAJOR,
		SYMBOL_GRAND
	};

	// Letters, wilds with any multiplier, coins, and jackpots.
	static bool IsSimpleSymbol(int code) { return code >= SYMBOL_L1 && code <= SYMBOL_L5; }
	static bool IsDragonSymbol(int code) { return code >= SYMBOL_WILD && code < SYMBOL_WILD + DragonTideRules::WILD_MULTIPLIERS; }
	static bool IsCoinsSymbol(int code) { return code >= SYMBOL_COIN && code < SYMBOL_MINI; }
	static bool IsSupperSymbol(int code) { return code >= SYMBOL_MINI && code <= SYMBOL_GRAND; }
	// Coins and jackpots are held where they land.
	static bool IsHeld(int code) { return IsCoinsSymbol(code) || IsSupperSymbol(code); }

	static int GetWildMultiple(int code) { return IsDragonSymbol(code) ? code - SYMBOL_WILD + 1 : 1; }

	// The value of a coin, in multiples of the bet; 0 for other symbols.
	static int GetCoinPower(int code)
	{
		static constexpr int POWERS[]{1, 2, 3, 4, 5, 10, 15, 20, 50, 100};
		return IsCoinsSymbol(code) ? POWERS[code - SYMBOL_COIN] : 0;
	}

	// The jackpot that a symbol pays; none for other symbols.
	static std::optional<Jackpot> JackpotOf(int code)
	{
		return IsSupperSymbol(code) ? std::optional(Jackpot(code - SYMBOL_MINI)) : std::nullopt;
	}

	// A coin for a rolling reel. The grand jackpot never passes by.
	static int GetRandomCoinID() { return Random::Range(SYMBOL_COIN, SYMBOL_GRAND); }
};

struct EASTERN_FORTUNE_EVENT_TYPE {
	// Highlight the symbols that have won the next game.
	static constexpr const char *EVT_GET_FREE_GAME_EFFECT = "EF-EVT_GET_FREE_GAME_EFFECT",
								*EVT_GET_BONUS_GAME_EFFECT = "EF-EVT_GET_BONUS_GAME_EFFECT";
	// Show a frame around each coin, then a bolt from each.
	static constexpr const char *EVT_BONUS_FRAME_EFFECT = "EF-EVT_BONUS_FRAME_EFFECT",
								*EVT_BONUS_LIGHTNING_EFFECT = "EF-EVT_BONUS_LIGHTNING_EFFECT";
};
}
