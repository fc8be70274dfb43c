#pragma once

#include "Json.h"

namespace Rivu {
// Cells to turn over, each with the sign of a jackpot: three of a kind win theirs.
class PickGame {
public:
	struct Cell {
		int column;
		int row;
	};

	// The sign of the least jackpot; the others follow.
	static constexpr int FIRST_SIGN = 101;

	bool IsOpen() const { return !hidden.empty(); }
	// Hides three signs of the jackpot that the player will win, and up to two of each other; on a tour exactly two.
	void Begin(int jackpot, bool isOnTour, bool beginsInFreeGame, std::mt19937 &rng);
	// Returns the sign in that cell, or in the next one if the player chose none. There is no sign when there is nothing to turn over.
	std::optional<int> TurnCell(std::optional<Cell> chosen, std::mt19937 &rng);
	bool IsFromFree() const { return isFromFree; }

	Json Info(int64_t bet) const
	{
		return {
			{"bg_matrix", Json(turned)},
			{"item", 0},
			{"prev_game_type", int(isFromFree)},
			{"user_bet", bet},
		};
	}

	template <class M> void Serialize(M &archive) { archive("turned", turned)("hidden", hidden)("isPickFromFree", isFromFree); }

private:
	static constexpr int COLUMNS = 4;
	static constexpr int ROWS = 3;
	static constexpr int KINDS = 4;
	static constexpr int SIGNS_OF_KIND = COLUMNS * ROWS / KINDS;

	Cell NextClosedCell() const;
	// In the end all cells are open. Each jackpot could have been won: there are three of its signs.
	void TurnRest(std::mt19937 &rng);

	std::vector<std::vector<int>> turned;
	// Signs in the order in which they will be found.
	std::vector<int> hidden;
	bool isFromFree = false;
};
}
