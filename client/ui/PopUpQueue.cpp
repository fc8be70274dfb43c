/*
 * Opens windows one after another, lowest rank first, once the scene has been quiet for a moment.
 * Enqueue sorts them in, OnFrame measures the quiet and calls Next, and waitsUntil holds the queue
 * back while an answer is due. ContinuePopTask ends that wait, and StartPopTask opens the next one
 * without looking for quiet.
 */
#include "PopUpQueue.h"

#include "Middle.h"
#include "Popup.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// So that one window has gone before the next one comes.
	constexpr double BETWEEN = 0.25;
}

// It lives where the windows do.
Ref<PopUpQueue> PopUpQueue::Inst()
{
	Ref<Node> layer = Popup::Root();
	return layer ? layer->GetOrAdd<PopUpQueue>() : nullptr;
}

void PopUpQueue::Enqueue(PopWinInfo next)
{
	Ref<PopUpQueue> queue = Inst();
	if(!queue)
		return Log::Info("Nothing can open here");
	auto after = ranges::upper_bound(queue->popWinList, next.prority, {}, &PopWinInfo::prority);
	queue->popWinList.insert(after, std::move(next));
}

void PopUpQueue::Show(const Text &bundleName, const Text &templateName)
{
	auto rank = popPrority.find(templateName);
	// A window that is missing from popPrority is not queued at all.
	if(rank == popPrority.end())
		return Log::Warning(templateName + " has no rank among the windows that open by themselves");
	Add(rank->second, [=] { Popup::Show(bundleName, templateName); });
}

void PopUpQueue::WaitFor(Ref<Node> show)
{
	if(Ref<PopUpQueue> queue = Inst())
		queue->shows.push_back(show);
}

bool PopUpQueue::IsOpen() { return Popup::GetListViewCount() || PopTop::GetListViewCount() || (Middle::inst && Middle::GetChildrenCount()); }

bool PopUpQueue::IsQuiet()
{
	Ref<PopUpQueue> queue = Inst();
	if(!queue || IsOpen() || Time::GameTime() < queue->waitsUntil)
		return false;
	// Shows that have ended are forgotten here, so none has to sign off.
	erase_if(queue->shows, [](Ref<Node> show) { return !show || !show->IsLive(); });
	return queue->shows.empty();
}

void PopUpQueue::ContinuePopTask()
{
	if(Ref<PopUpQueue> queue = Inst())
		queue->waitsUntil = 0;
}

void PopUpQueue::StartPopTask()
{
	if(Ref<PopUpQueue> queue = Inst())
		queue->Next();
}

void PopUpQueue::Next()
{
	if(popWinList.empty())
		return;
	PopWinInfo next = std::move(popWinList.front());
	popWinList.pop_front();
	// Set before the opener runs, so that the opener can end the wait itself. With a patience of 5
	// at time 100 and no answer, the next window comes at about 105.25.
	waitsUntil = next.patience > 0 ? Time::GameTime() + double(next.patience) : 0;
	Guarded("what opens by itself", next.open);
}

void PopUpQueue::OnFrame()
{
	// What was waited for has come.
	if(IsOpen())
		waitsUntil = 0;
	if(!IsQuiet())
		quietSince = Time::GameTime();
	else if(Time::GameTime() - quietSince >= BETWEEN)
		Next();
}

REFLECT(PopUpQueue, Component) { STATICS(ContinuePopTask, StartPopTask, IsQuiet); }
}
