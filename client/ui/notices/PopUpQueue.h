#pragma once

#include "NoticeQueue.h"

namespace Rivu {
// Windows that open without a tap: offers, results, news. They wait in the NoticeQueue, for the place WINDOW, together with all that is
// no window.
class PopUpQueue : public Shared {
public:
	using enum NoticeQueue::Rank;

	// `open` opens a window, or does nothing when there is nothing to show. Windows of one rank keep their order.
	static void Add(NoticeQueue::Rank rank, std::function<void()> open, float lifetime = NoticeQueue::ALWAYS);
	// The answer opens a window, and the next window waits for it.
	static void AddRequest(NoticeQueue::Rank rank, std::function<void()> sendRequest, float maxWaitSeconds = 5);
	// Shows a window that has a rank of its own.
	static void Show(const Text &bundleName, const Text &templateName);
	// Ends the wait: the answer had nothing to show.
	static void ContinuePopTask() { NoticeQueue::StopWaiting(); }
	// Opens the next waiting window now, whatever else is open.
	static void StartPopTask() { NoticeQueue::OpenNext(); }

	static bool IsQuiet() { return NoticeQueue::IsQuiet(); }

private:
	static inline const std::map<Text, NoticeQueue::Rank> popPrority{{"3day_gift", GREETING}, {"sign_in", HALL_GREETING}};
};
}
