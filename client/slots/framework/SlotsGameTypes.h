// The games of a machine, what leads from one to the other, and the cells they are played with.
#pragma once

#include "Slots.h"

namespace NS_SLOTS {
enum class SLOTS_GAME_STATUS { NONE = -1, ENTER, READY, STARTED, BACK_CORRECT, SHOW_REWARD, BACK_ERROR };
enum class SLOTS_GAME_TYPES { NO_TYPE, NORMAL_GAME, FREE_GAME, BONUS_GAME, FORTUNE_GAME, TREASURE_GAME };
// What is shown on the way from one game to the other.
enum class SLOTS_SWITCH_GAME_TYPE { NO_SWITCH, NORMAL_TO_FREE, NORMAL_TO_BONUS, FREE_TO_NORMAL, FREE_TO_BONUS, BONUS_TO_NORMAL, BONUS_TO_FREE,
	FREE_TO_FREE, NORMAL_TO_FORTUNE, FREE_TO_FORTUNE, FORTUNE_TO_NORMAL, FORTUNE_TO_FREE };
using enum SLOTS_GAME_STATUS;
using enum SLOTS_GAME_TYPES;
using enum SLOTS_SWITCH_GAME_TYPE;
// The game that a feature came out of, as the server numbers them.
enum class SLOTS_PREV_GAME_TYPE { NORMAL_GAME, FREE_GAME };

// Codes or marks of the cells: a list a column, from the top row down.
using Cells = std::vector<std::vector<int>>;
// A cell that wins.
struct WinSymbolWrapper1 { int ColumnIndex, RowIndex; };

// The timeout of a machine's request, before it is retried.
constexpr float TIMEOUT = 15;
}
