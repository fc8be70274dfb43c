#pragma once

#include "Dealer.h"

namespace Rivu {
// A machine with a game in which symbols stay where they land: coins, purses, pigs.
class HoldingDealer : public Dealer {
public:
	using Dealer::Dealer;

	Json TableInfo() const override;
	int FreeSpins() const override { return heldSpinsLeft ? heldSpinsLeft : Dealer::FreeSpins(); }
	void Serialize(Archive &archive) override;

protected:
	// A place on the board, from the left and from the top. Saved and sent as [column, row].
	struct Position {
		int column = 0, row = 0;

		bool operator==(const Position &) const = default;
		operator Json() const { return Json::Array({column, row}); }

		friend void ReadValue(const Json &value, Position &position) { position = {value.At(0).As<int>(), value.At(1).As<int>()}; }
	};

	// Begins the game with the symbols on the board.
	void BeginHeld(int spins, bool isFromFree);
	virtual Json HeldInfo() const;
	// What HeldInfo says, and the board, for a client that does not show it yet.
	Json WholeHeldInfo() const;
	// Pays the win of a spin in that game, and returns the answer.
	Json EndHeldSpin(int64_t win);

	Cells board;
	// Where the last spin has left something.
	std::vector<Position> newPositions;
	// The spins of that game.
	int heldSpinsLeft = 0, heldSpinsTotal = 0;
	bool isHeldFromFree = false;
	// On a tour: the symbols that land in each spin.
	Json tourSpins;
	int nextTourSpin = 0;
};

// Coins that are paid when the game is over. "held" of the rules says how many begin it, how often more land in each spin, and what they
// are worth.
class CoinDealer : public HoldingDealer {
public:
	CoinDealer(Json machineRules, Account &account, unsigned seed);

protected:
	// A coin may cover several cells: only one of them counts.
	virtual bool CountsAsCell(size_t /*column*/, size_t /*row*/) const { return true; }

private:
	static constexpr int FIRST_JACKPOT = 1511;

	struct HeldRules {
		// How many coins begin the game, and how many spins it has.
		int coinsToBegin = 0, spins = 0;
		// The chance of each open cell to get a coin in a spin.
		double coinChance = 0;
		// How often each of `coins` comes.
		std::vector<double> weights;

		void Read(const Json &in) { READ(in, coinsToBegin, spins, coinChance, weights); }
	};

	// Strips only say that there is a coin.
	void FillOpenCells(Cells &cells) override;
	void BeginFeature(Round &round) override;
	Json DealSpin(int64_t bet) override;
	bool IsCoin(int code) const { return coinMultiples.contains(code); }
	int DrawCoin() { return coins[PickIndex(held.weights)]; }
	// Wins the jackpots on the board. Returns what all coins there are worth, in multiples of the bet.
	int64_t PayCoins();

	HeldRules held;
	// The codes of the coins, and what each of them is worth, in multiples of the bet.
	std::vector<int> coins;
	std::map<int, int64_t> coinMultiples;
};
}
