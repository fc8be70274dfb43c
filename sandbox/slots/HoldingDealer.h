#pragma once

#include "Dealer.h"

namespace Rivu {
// A machine with a game in which symbols stay where they land: coins, purses, pigs.
class HoldingDealer : public Dealer {
public:
	using Dealer::Dealer;

	Json TableInfo() const override;
	int FreeSpins() const override { return heldLeft ? heldLeft : Dealer::FreeSpins(); }
	void Serialize(Archive &archive) override;

protected:
	// Begins the game with the symbols on the board.
	void BeginHeld(int spins, bool isFromFree);
	virtual Json HeldInfo() const;
	// The same with the board, for a client that does not show it yet.
	Json WholeHeldInfo() const;
	// Pays the win of a spin in that game, and returns the answer.
	Json EndHeldSpin(int64_t win);

	// The board, and the cells in which the last spin has left something.
	Cells board, newCells;
	int heldLeft = 0, heldTotal = 0;
	bool isHeldFromFree = false;
	// The symbols of each spin, on a tour.
	Json script;
	int scripted = 0;
};

// Coins that are paid when the game is over. "held" of the odds says how many begin it, how often more land in each spin, and what they
// are worth.
class CoinDealer : public HoldingDealer {
public:
	CoinDealer(Json odds, Account &account, unsigned seed);

protected:
	// A coin may cover several cells: only one of them counts.
	virtual bool IsPlace(size_t, size_t) const { return true; }

private:
	static constexpr int FIRST_JACKPOT = 1511;

	// Strips only say that there is a coin.
	void FillOpenCells(Cells &cells) override;
	void BeginFeature(Round &round) override;
	Json DealSpin(int64_t bet) override;
	bool IsCoin(int code) const { return worths.contains(code); }
	int DrawCoin() { return coins[PickIndex(odds.At("held").At("weights"))]; }
	// In bets. Jackpots are won by it.
	int64_t SumOfCoins();

	std::map<int, int64_t> worths;
	std::vector<int> coins;
};
}
