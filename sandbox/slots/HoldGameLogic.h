#pragma once

#include "MachineLogic.h"

namespace Rivu {
// A machine with a hold game: the player gets some spins, in which coins, purses or pigs stay where they land.
class HoldGameLogic : public MachineLogic {
public:
	using MachineLogic::MachineLogic;

	Json StateAnswer() const override;
	int FreeSpins() const override { return hold.spinsLeft ? hold.spinsLeft : MachineLogic::FreeSpins(); }
	void Serialize(Archive &archive) override;

protected:
	// A place on the board, from the left and from the top. Saved and sent as [column, row].
	struct Position {
		int column = 0, row = 0;

		bool operator==(const Position &) const = default;
		operator Json() const { return Json::Array({column, row}); }

		friend void ReadValue(const Json &value, Position &position) { position = {value.At(0).As<int>(), value.At(1).As<int>()}; }
	};

	// Begins the game with the symbols of `hold.board`. `from` is the game that it interrupts.
	void BeginHoldGame(int spins, GameKind from);
	virtual Json HoldGameInfo() const;
	// HoldGameInfo and the board, for a client that does not show it yet.
	Json FullHoldGameInfo() const;
	// Pays what a spin of the game has won, and returns the answer.
	Json EndHoldSpin(int64_t win);

	struct HoldState {
		int spinsLeft = 0, spinsTotal = 0;
		// The game that it interrupts.
		GameKind from = NORMAL;
		// The symbols, from the result on that has begun the game.
		Cells board;
		// The cells in which the last spin has left a symbol.
		std::vector<Position> newPositions;
		// On a tour: the symbols that land in each spin, and the next one of these spins.
		Json tourSpins;
		int nextTourSpin = 0;
	};
	HoldState hold;
};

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
