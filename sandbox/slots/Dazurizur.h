// The piggy bank's machine: pigs that stay where they land, and are paid by the blocks that they stand in. A big wild counts
// on the rows that it covers; in free games it slides until it covers the whole reel.
#pragma once

#include "Dealer.h"

namespace Rivu {
class PigDealer : public Dealer {
public:
	using Dealer::Dealer;

	// Marked cells that are paid as one: its upper left cell, and how large it is.
	struct Block { int column, row, width, height; };
	// The largest at least two high, of equals the taller, then the one further left, and so on; what is left stays single.
	static std::vector<Block> Blocks(Cells marked);

	Json TableInfo() override;
	Json DealSpin(int64_t bet) override;
	Json DealChoice(const Json &params) override;
	void Remember(Memory &memory) override;

private:
	void Deal(Round &round) override;
	void Settle(Round &round) override;
	Json HeldInfo() const override;
	void BeginPigs(int spins, bool isFromFree);
	Json SpinPigs();
	// One line a block, and what all of them are worth.
	Json PayPigs(int64_t &worth);

	Json pigScript, prizeScript;
	int pigSpins = 0, pigsPlayed = 0;
};
}
