#pragma once

#include "HoldGameLogic.h"

namespace Rivu {
// A hold game with coins, which are paid after its last spin. "holdGame" of the rules says how many coins begin it, how often more land,
// and what they are worth.
class CoinLogic : public HoldGameLogic {
public:
	CoinLogic(Json machineRules, Account &account, unsigned seed);

protected:
	// A coin may cover several cells: only one of them counts.
	virtual bool CountsAsCell(size_t /*column*/, size_t /*row*/) const { return true; }

private:
	static constexpr int FIRST_JACKPOT = 1511;

	struct Coin {
		int code;
		// What it pays: this multiple of the bet, or a jackpot.
		int64_t multiple = 0;
		std::optional<Jackpot> jackpot{};
	};

	struct HoldRules {
		// How many coins begin the game.
		int coinsToBegin = 0;
		// How many spins the player has, and has again after each new coin.
		int spins = 0;
		// The chance of each open cell to get a coin in a spin.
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
	bool IsCoin(int code) const { return std::ranges::find(coins, code, &Coin::code) != coins.end(); }
	int DrawCoin() { return coins[PickIndex(holdRules.weights)].code; }
	// Wins the jackpots on the board. Returns what all coins there are worth, in multiples of the bet.
	int64_t PayCoins();

	HoldRules holdRules;
	// In the order of their weights: the jackpots come last.
	std::vector<Coin> coins;
};
}
