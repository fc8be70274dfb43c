/*
 * Feeds windows that open by themselves into the NoticeQueue; AddRequest and Show both go through
 * Add.
 */
#include "PopUpQueue.h"

#include "client/ui/windows/Popup.h"
#include "engine/core/Log.h"

using namespace std;

namespace Rivu {
void PopUpQueue::Add(NoticeQueue::Rank rank, function<void()> open, float lifetime)
{
	NoticeQueue::Add(NoticePlace::WINDOW, rank, lifetime, [=](Ref<Node>) -> Ref<Node> {
		// The queue gets null whatever open() does, so the result doesn't tell it whether a window
		// has opened.
		open();
		return nullptr;
	});
}

void PopUpQueue::AddRequest(NoticeQueue::Rank rank, function<void()> sendRequest, float maxWaitSeconds)
{
	Add(rank, [=] {
		// The wait begins first, so that even an immediate answer finds it running.
		NoticeQueue::WaitForWindow(maxWaitSeconds);
		sendRequest();
	});
}

void PopUpQueue::Show(const Text &bundleName, const Text &templateName)
{
	auto rank = popPrority.find(templateName);
	if(rank == popPrority.end())
		return Log::Warning(templateName + " has no rank among the windows that open by themselves");
	Add(rank->second, [=] { Popup::Show(bundleName, templateName); });
}

REFLECT(PopUpQueue, Shared) { STATICS(ContinuePopTask, StartPopTask, IsQuiet); }
}
