// Rules that a slot machine shares with its server. MachineRulesTest compares them with the odds.
#pragma once

#include <cstdint>

namespace Rivu {
struct MachineRules {
	// This many coins, pigs, purses or firecrackers start the hold game.
	static constexpr int HOLD_GAME_SYMBOLS = 6;
	// Lion Gold: all framed cells turn wild on every tenth spin.
	static constexpr int WILD_FRAME_SPINS = 10;
	// Fortune Bowl: a purse with this number pays the bet. The other values are the lowest bets for the second, the third and the
	// greatest jackpot.
	static constexpr int BET_PURSE_NUMBER = 88;
	static constexpr int64_t BOWL_JACKPOT_BETS[]{8800, 26400, 88000};
	// Dragon Dance: reels of the hold game.
	static constexpr int FIRECRACKER_REELS = 10;
};
}
