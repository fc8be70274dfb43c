// The games of a machine, the transitions between them, and the cells of the reels.
#pragma once

#include "client/slots/messages/ReelCell.h"
#include "client/slots/messages/Slots.h"

namespace NS_SLOTS {
// How far a spin is. BACK_CORRECT: its result has come; SHOW_REWARD: the reels stand on it; BACK_ERROR: it was refused, or got no answer.
enum class SLOTS_GAME_STATUS { NONE = -1, ENTER, READY, STARTED, BACK_CORRECT, SHOW_REWARD, BACK_ERROR };
// The games that a machine can have. The bonus game holds symbols where they land (HoldGame); the fortune game is a wheel (WheelGame), or
// has cells to turn over (FortuneGame).
enum class SLOTS_GAME_TYPES { NO_TYPE, NORMAL_GAME, FREE_GAME, BONUS_GAME, FORTUNE_GAME, TREASURE_GAME };
// Transitions between two games. A machine may show a window for each.
enum class SLOTS_SWITCH_GAME_TYPE {
	NO_SWITCH,
	NORMAL_TO_FREE,
	NORMAL_TO_BONUS,
	FREE_TO_NORMAL,
	FREE_TO_BONUS,
	BONUS_TO_NORMAL,
	BONUS_TO_FREE,
	FREE_TO_FREE,
	NORMAL_TO_FORTUNE,
	FREE_TO_FORTUNE,
	FORTUNE_TO_NORMAL,
	FORTUNE_TO_FREE
};

using enum SLOTS_GAME_STATUS;
using enum SLOTS_GAME_TYPES;
using enum SLOTS_SWITCH_GAME_TYPE;
// The game in which a feature was won, as the server numbers it.
enum class SLOTS_PREV_GAME_TYPE { NORMAL_GAME, FREE_GAME };

// The codes of cells: one list per column, from top to bottom.
using Cells = std::vector<std::vector<int>>;
// 1 for each marked cell, 0 for all others: so messages write them.
using Marks = Cells;
}
