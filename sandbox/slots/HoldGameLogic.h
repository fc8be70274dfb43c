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
		// The game that the hold game interrupts.
		GameKind from = NORMAL;
		// The symbols, from the result on that has begun the game.
		Cells board;
		// The cells in which the last spin has left a symbol.
		std::vector<Position> newPositions;
		// On a tour: the symbols that land in each spin.
		TourSpins tourSpins;
	};
	HoldState hold;
};
}
