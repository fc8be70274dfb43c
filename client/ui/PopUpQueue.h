#pragma once

#include "NoticeQueue.h"

namespace Rivu {
// What wants to open a window by itself: offers, results, news, whatever the player did not ask for. It is told on the stage
// like all that asks for attention, and its place is the whole screen.
class PopUpQueue : public Shared {
public:
	using enum NoticeQueue::Rank;

	// It opens a window, or finds that there is nothing to show. Those of one rank keep their order.
	static void Add(int rank, std::function<void()> open, float worth = NoticeQueue::ALWAYS);
	// It asks the server for what opens one. The next one waits for the answer, but no longer than that.
	static void Ask(int rank, std::function<void()> ask, float patience = 5);
	// For the windows that have a rank of their own.
	static void Show(const Text &bundleName, const Text &templateName);
	// The answer had nothing to show.
	static void ContinuePopTask() { NoticeQueue::WaitForAnswer(0); }
	// What waits now comes now, whatever is open.
	static void StartPopTask() { NoticeQueue::OpenNext(); }

	static void WaitFor(Ref<Node> show) { NoticeQueue::WaitFor(show); }
	static bool IsQuiet() { return NoticeQueue::IsQuiet(); }

private:
	static inline const std::map<Text, int> popPrority{{"3day_gift", THREE_DAY_GIFT}, {"sign_in", SIGN_IN}};
};
}
