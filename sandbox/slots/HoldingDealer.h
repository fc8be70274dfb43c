#pragma once

#include "Dealer.h"

namespace Rivu {
// A machine with a hold and spin game: the player gets respins, and coins, purses or pigs stay where they land.
class HoldingDealer : public Dealer {
public:
	using Dealer::Dealer;

	Json TableInfo() const override;
	int FreeSpins() const override { return respinsLeft ? respinsLeft : Dealer::FreeSpins(); }
	void Serialize(Archive &archive) override;

protected:
	// A place on the board, from the left and from the top. Saved and sent as [column, row].
	struct Position {
		int column = 0, row = 0;

		bool operator==(const Position &) const = default;
		operator Json() const { return Json::Array({column, row}); }

		friend void ReadValue(const Json &value, Position &position) { position = {value.At(0).As<int>(), value.At(1).As<int>()}; }
	};

	// Begins the respins with the symbols on the board.
	void BeginRespins(int spins, bool isFromFree);
	virtual Json RespinInfo() const;
	// RespinInfo and the board, for a client that does not show it yet.
	Json FullRespinInfo() const;
	// Pays what a respin has won, and returns the answer.
	Json EndRespin(int64_t win);

	// The symbols of the respins. Those of normal spins are in `lastBoard`.
	Cells board;
	// The cells in which the last respin has left a symbol.
	std::vector<Position> newPositions;
	int respinsLeft = 0, respinsTotal = 0;
	// Whether the respins interrupt free games.
	bool areRespinsFromFree = false;
	// On a tour: the symbols that land in each respin.
	Json tourSpins;
	int nextTourSpin = 0;
};

// Coins that are paid after the last respin. "held" of the rules says how many begin the respins, how often more land in each of them,
// and what they are worth.
class CoinDealer : public HoldingDealer {
public:
	CoinDealer(Json machineRules, Account &account, unsigned seed);

protected:
	// A coin may cover several cells: only one of them counts.
	virtual bool CountsAsCell(size_t /*column*/, size_t /*row*/) const { return true; }

private:
	static constexpr int FIRST_JACKPOT = 1511;

	struct RespinRules {
		// How many coins begin the respins.
		int coinsToBegin = 0;
		// How many respins there are, also after each new coin.
		int spins = 0;
		// The chance of each open cell to get a coin in a respin.
		double coinChance = 0;
		// How often each of `coins` comes.
		std::vector<double> weights;

		void Read(const Json &in) { READ(in, coinsToBegin, spins, coinChance, weights); }
	};

	// Draws which coins the cells hold: the strips only say that there is one.
	void FillOpenCells(Cells &cells) override;
	void BeginFeature(Round &round) override;
	Json DealSpin(int64_t bet) override;
	// Spins the cells that hold no coin yet. On a tour no new coins come this way.
	void SpinOpenCells();
	void LandTourCoins();
	void LandCoin(size_t column, size_t row, int code);
	bool IsBoardFull() const;
	bool IsCoin(int code) const { return coinMultiples.contains(code); }
	int DrawCoin() { return coins[PickIndex(respinRules.weights)]; }
	// Wins the jackpots on the board. Returns what all coins there are worth, in multiples of the bet.
	int64_t PayCoins();

	RespinRules respinRules;
	// The codes of the coins.
	std::vector<int> coins;
	// What each coin pays, in multiples of the bet.
	std::map<int, int64_t> coinMultiples;
};
}
