#pragma once

#include <cstdint>

// Rules that slot machines share with their server. MachineRulesTest compares them with the odds.
namespace Rivu {
struct HoldGameRules {
	// So many coins, pigs, purses or firecrackers start the hold game.
	static constexpr int SYMBOLS_TO_BEGIN = 6;
};

struct FortuneGameRules {
	// The code of a cell with the mini jackpot. Those of the greater jackpots follow.
	static constexpr int MINI_CODE = 101;
};

struct DragonDanceRules {
	// Rewards that are no multiple of the bet.
	enum Reward { GRAND = -3, MAJOR = -2, MINOR = -1 };
	static constexpr int FIRECRACKER_REELS = 10;
};

struct DragonDrumRules {
	// Rewards that are no multiple of the bet.
	enum Reward { FREE_GAMES = -2, WHEEL = -1 };
};

struct DragonTideRules {
	// The codes of wilds that multiply by 1, 2 and so on follow each other.
	static constexpr int WILD_MULTIPLIERS = 5;
};

struct FortuneBowlRules {
	// A purse with this number pays the bet.
	static constexpr int BET_PURSE_NUMBER = 88;
	// The lowest bets that can win these jackpots. Every bet can win the smallest one.
	static constexpr int64_t MINOR_BET = 8800, MAJOR_BET = 26400, GRAND_BET = 88000;
	static constexpr int64_t JACKPOT_BETS[]{MINOR_BET, MAJOR_BET, GRAND_BET};
};

struct LionGoldRules {
	// All framed cells turn wild on every spin with this number.
	static constexpr int WILD_FRAME_SPINS = 10;
};
}
