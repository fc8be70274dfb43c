#pragma once

#include "GameKind.h"
#include "MachineArchive.h"
#include "client/core/Jackpot.h"
#include "client/core/MachineRules.h"
#include "engine/core/Json.h"

namespace Rivu {
// The fortune game of a machine: cells to turn over, each with a jackpot. Three of a kind win theirs.
class FortuneBoard {
public:
	struct Cell {
		int column;
		int row;
	};

	struct Opening {
		// The jackpot that the player will win.
		Jackpot prize;
		// On a tour each other jackpot is found exactly twice.
		bool isOnTour;
		// The game that the board interrupts.
		GameKind from;
	};

	// The code by which clients know the jackpot in a cell.
	static constexpr int CodeOf(Jackpot jackpot) { return FortuneGameRules::MINI_CODE + int(jackpot); }

	bool IsOpen() const { return !hidden.empty(); }
	// Hides the prize three times, and each other jackpot up to twice.
	void Begin(const Opening &opening, std::mt19937 &rng);
	// Returns the jackpot in that cell, or in the next one if the player chose none. There is none when that cell cannot be turned.
	std::optional<Jackpot> TurnCell(std::optional<Cell> chosen, std::mt19937 &rng);
	GameKind From() const { return from; }

	Json Info(int64_t bet) const
	{
		return {
			{"bg_matrix", Json(turned)},
			{"item", 0},
			{"prev_game_type", from},
			{"user_bet", bet},
		};
	}

	void Serialize(MachineArchive &archive) { archive("turned", turned)("hidden", hidden)("isPickFromFree", from); }

private:
	static constexpr int COLUMNS = 4;
	static constexpr int ROWS = 3;
	static constexpr int CELLS_OF_JACKPOT = COLUMNS * ROWS / int(std::size(Jackpots::ALL));

	Cell NextClosedCell() const;
	// In the end all cells are open. Each jackpot could have been won: it stands in three of them.
	void TurnRest(std::mt19937 &rng);

	// The codes in the cells, by column; 0 for a closed cell.
	std::vector<std::vector<int>> turned;
	// Codes in the order in which they will be found.
	std::vector<int> hidden;
	GameKind from = GameKind::NORMAL;
};
}
