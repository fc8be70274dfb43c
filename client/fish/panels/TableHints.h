#pragma once

#include "client/ui/notices/NoticeQueue.h"

namespace Rivu {
// Hints in a few words for players who are new at the tables.
struct TableHints {
	// From a certain level on a player knows all buttons.
	static bool AreForPlayer();
	// Whether the player still learns to fire, at a table for newcomers.
	static bool IsNewcomer();
	// The hint goes as soon as it is no longer needed.
	static void Show(const char *textKey, std::function<bool()> isNeeded = nullptr, std::function<void(Ref<Node>)> onShown = nullptr);
	// Shows a hint that the player gets only once: a setting with the name of its text keeps that.
	static void ShowOnce(const char *textKey, std::function<bool()> isNeeded, NoticeQueue::Rank rank = NoticeQueue::HINT);
};
}
