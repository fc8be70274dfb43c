// What a slot machine and its server both go by. Each stands here once for both; where the odds say it, MachineRulesTest holds the
// game to them.
#pragma once

#include <cstdint>

namespace Rivu {
struct MachineRules {
	// So many coins, pigs, purses or firecrackers bring the game that holds them.
	static constexpr int HELD = 6;
	// Lion Gold: all framed cells turn wild on every tenth spin.
	static constexpr int FRAMES_TURN_WILD = 10;
	// Fortune Bowl: a purse with this number is worth the bet. From these bets on its second jackpot can be won, its third one, and the
	// greatest.
	static constexpr int PURSE_OF_A_BET = 88;
	static constexpr int64_t BOWL_OPENS[]{8800, 26400, 88000};
	// Dragon Dance: in that game.
	static constexpr int FIRECRACKER_REELS = 10;
};
}
