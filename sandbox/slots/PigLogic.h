#pragma once

#include "HoldGameLogic.h"

namespace Rivu {
// Piggy Vault: pigs stay where they land, and are paid by the blocks that they form. A big wild counts
// on the rows that it covers; in free games it slides until it covers the whole reel.
class PigLogic : public HoldGameLogic {
public:
	PigLogic(Json machineRules, Account &account, unsigned seed);

	// Marked cells that are paid as one: the upper left cell, and the size.
	struct Block {
		int column, row, width, height;
	};

	// Divides the marked cells into blocks. The largest possible block of two rows and more comes first; among equal ones the taller, then
	// the one further left. What remains are single cells.
	static std::vector<Block> Blocks(Marks marked);

	Json StateAnswer() const override;
	Json DealSpin(int64_t bet) override;
	Json DealChoice(const Json &params) override;

private:
	// A prize for a block of pigs.
	struct Prize {
		// A multiple of the bet, or the name of a jackpot.
		Text name;
		// How often the prize comes, in comparison with the others.
		double weight;
	};

	struct PigRules {
		// How many pigs it takes for their game to begin.
		int pigsToBegin = 0;
		// The chance of each open cell to get a pig in a spin.
		double pigChance = 0;
		std::map<int, int> spinsByBanks;
		std::map<int, std::vector<Prize>> prizesBySize;
	};

	// The wins of all blocks of pigs.
	struct PigWins {
		// The sum of the wins, in bets.
		int64_t bets = 0;
		// One for each block.
		Json lines = Json::Array();
	};

	void BeforeWins(Round &round) override;
	void AfterWins(Round &round) override;
	void BeginPigs(int spins, GameKind from);
	Json SpinPigs();
	PigWins JudgePigs();
	// Draws what a block of this many cells pays: a multiple of the bet, or the name of a jackpot.
	Text DrawPrize(int blockSize);

	PigRules pigRules;
	// The prizes of a tour, by the size of the block.
	Json tourPrizes;
};
}
