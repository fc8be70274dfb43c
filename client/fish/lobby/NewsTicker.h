#pragma once

#include "TickerMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
struct TickerLine {
	static constexpr const char *EVENT = "red_led";
	Text text;
	bool isUrgent = false;
};

// Turns game-wide news into lines for the ticker, which is LedView. The player's own wins at a slot machine are told when the machine
// has shown them.
class NewsTicker : public Shared {
public:
	static void ShowNews(const MsgLedData &msg);
	// A machine begins to show a win: the news of it waits until ReleaseOwnNews.
	static void HoldOwnNews() { showSelfLed = false; }
	static void ReleaseOwnNews();
	static void Open() { isOpen = true; }

	// False while the news of the player's own wins is held back.
	static inline PerPlayer<bool, NewsTicker> showSelfLed = false;
	// False until the first game data, which decides on the news for this player.
	static inline PerPlayer<bool, NewsTicker> isOpen = false;

private:
	// Notes the news of a win at a machine. False if it is not shown now: it is held back with the player's other wins, or a repetition.
	static bool AcceptWin(const MsgLedData &msg);
	static void ShowLine(const Text &line, bool isUrgent = false);

	// The news of the player's own wins that are held back.
	static inline PerPlayer<std::vector<MsgLedData>> heldNews;
	// The ids of the last news, to skip repetitions.
	static inline PerPlayer<std::deque<Text>> lastIds;
};
}
