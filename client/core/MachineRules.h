#pragma once

#include <cstdint>

namespace Rivu {
// Rules that a slot machine shares with its server. MachineRulesTest compares them with the odds.
struct MachineRules {
	// This many coins, pigs, purses or firecrackers start the hold game.
	static constexpr int HOLD_GAME_SYMBOLS = 6;
	// The fortune game: the code of a cell with the mini jackpot. Those of the greater jackpots follow.
	static constexpr int FORTUNE_MINI_CODE = 101;
	// Lion Gold: all framed cells turn wild on every tenth spin.
	static constexpr int WILD_FRAME_SPINS = 10;
	// Fortune Bowl: a purse with this number pays the bet.
	static constexpr int BET_PURSE_NUMBER = 88;
	// The lowest bets that can win these jackpots there. Every bet can win the smallest one.
	static constexpr int64_t BOWL_MINOR_BET = 8800;
	static constexpr int64_t BOWL_MAJOR_BET = 26400;
	static constexpr int64_t BOWL_GRAND_BET = 88000;
	static constexpr int64_t BOWL_JACKPOT_BETS[]{BOWL_MINOR_BET, BOWL_MAJOR_BET, BOWL_GRAND_BET};
	// Dragon Dance: reels of the hold game.
	static constexpr int FIRECRACKER_REELS = 10;
};
}
