/*
 * Keeps notices sorted by rank and shows at most one a frame. The static methods reach the scene's
 * queue through Inst and have no effect in a scene without a window layer. Each frame notes what
 * is on the screen, drops what has expired, and passes the first notice that CanShow accepts to
 * ShowNow, so a later rank can overtake one that is still held back. OpenNext skips these checks.
 */
#include "NoticeQueue.h"

#include "ClosesAfterRewards.h"
#include "TextNotice.h"
#include "client/View.h"
#include "client/core/Listen.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsOnScreen(Ref<Node> node) { return node && node->IsLive(); }
}

void NoticeQueue::Add(const Text &placeName, Rank rank, float lifetime, Opener open)
{
	Ref<NoticeQueue> notices = Inst();
	if(!notices)
		return Log::Info("This scene shows no notices");
	// Equal ranks keep the order in which they were added: among ranks 0, 30, 30, 50 a new 30 goes
	// in before the 50.
	auto after = ranges::upper_bound(notices->queue, rank, {}, &Notice::rank);
	Notice notice{.placeName = placeName, .rank = rank, .endTime = Time::GameTime() + double(lifetime), .open = std::move(open)};
	notices->queue.insert(after, std::move(notice));
}

void NoticeQueue::Add(const Text &placeName, Rank rank, float lifetime, const Text &bundleName, const Text &templateName)
{
	// The names are captured by value, because the opener runs in a later frame, when the caller's
	// strings may be gone.
	Add(placeName, rank, lifetime, [=](Ref<Node> parent) { return Asset::LoadPrefab(parent, bundleName, templateName); });
}

void NoticeQueue::AddText(Rank rank, float lifetime, const Text &text, function<bool()> isStillTrue, function<void(Ref<Node>)> onShown)
{
	Add(NoticePlace::TEXT, rank, lifetime, [=](Ref<Node> parent) -> Ref<Node> {
		if(isStillTrue && !isStillTrue())
			return nullptr;
		Ref<TextNotice> box = Asset::LoadPrefab<TextNotice>(parent, "ui_base", "text_notice");
		if(!box)
			return nullptr;
		box->Show(text, isStillTrue);
		if(onShown)
			onShown(box->node);
		return box->node;
	});
}

void NoticeQueue::AddNode(const Text &placeName, Rank rank, Ref<Node> notice)
{
	// Destroyed here, because DropOutdated would later drop just the queue's entry and leave the
	// inactive node behind.
	if(!NoticePlace::ByName(placeName))
		return Destroy(notice);

	notice->SetActive(false);
	Add(placeName, rank, ALWAYS, [notice](Ref<Node> parent) {
		if(notice) {
			notice->AttachTo(parent);
			notice->SetActive(true);
		}
		return notice;
	});
}

void NoticeQueue::BlockWhileShown(Ref<Node> show)
{
	if(Ref<NoticeQueue> notices = Inst(); notices && ranges::find(notices->shows, show) == notices->shows.end())
		notices->shows.push_back(show);
}

void NoticeQueue::BlockWhileBusy(Ref<Node> node, function<bool()> isBusy, Rank rank)
{
	if(Ref<NoticeQueue> notices = Inst())
		notices->occupations.push_back({node, std::move(isBusy), rank});
}

void NoticeQueue::WaitForWindow(float maxSeconds)
{
	if(Ref<NoticeQueue> notices = Inst())
		notices->waitEndTime = Time::GameTime() + double(maxSeconds);
}

void NoticeQueue::StopWaiting()
{
	if(Ref<NoticeQueue> notices = Inst())
		notices->waitEndTime = 0;
}

bool NoticeQueue::IsQuiet()
{
	Ref<NoticeQueue> notices = Inst();
	if(!notices || Time::GameTime() < notices->waitEndTime)
		return false;
	return !IsWindowOpen() && !IsOnScreen(notices->current) && !IsShowRunning();
}

bool NoticeQueue::IsShowRunning()
{
	Ref<NoticeQueue> notices = Inst();
	return notices && ranges::any_of(notices->shows, &IsOnScreen);
}

bool NoticeQueue::IsPlayerBusy(Rank rank)
{
	Ref<NoticeQueue> notices = Inst();
	// The node is tested first, so isBusy is not called once it is gone. An occupation of rank
	// OFFER (40) holds back a window of rank NEWS (50), but not one of rank LEVEL_UP (10).
	auto isBusy = [rank](const Occupation &occupation) { return occupation.node && rank >= occupation.rank && occupation.isBusy(); };
	return notices && (IsShowRunning() || ranges::any_of(notices->occupations, isBusy));
}

bool NoticeQueue::IsWindowOpen() { return Popup::IsAnyOpen() || PopTop::IsAnyOpen() || Middle::GetChildrenCount(); }

void NoticeQueue::OpenNext()
{
	Ref<NoticeQueue> notices = Inst();
	if(!notices)
		return;
	// The queue is sorted, so the first window found has the lowest rank.
	auto next = ranges::find_if(notices->queue, &Notice::IsWindow);
	if(next != notices->queue.end())
		notices->ShowNow(next);
}

void NoticeQueue::OnFrame()
{
	// Comes first, because CanShow judges by the times noted here.
	WatchScreen();
	DropOutdated();
	auto next = ranges::find_if(queue, [this](const Notice &notice) { return CanShow(notice); });
	if(next != queue.end())
		ShowNow(next);
}

void NoticeQueue::WatchScreen()
{
	const double now = Time::GameTime();
	if(IsWindowOpen()) {
		// The awaited answer has opened the window.
		if(now < waitEndTime)
			MarkUnasked(quietStartTime);
		waitEndTime = 0;
	}

	windowOpener.Watch(IsWindowOpen());
	// A wait counts as not quiet, so each waiting frame moves this time on. It must stay below the
	// marking above, which needs the value of an earlier frame to find the window that has just
	// opened.
	if(!IsQuiet())
		quietStartTime = now;
	if(IsWindowOpen() || IsOnScreen(current) || IsShowRunning())
		lastShowTime = now;
}

void NoticeQueue::DropOutdated()
{
	// A show that is hidden even for one frame is forgotten; to block again it has to be
	// registered anew.
	erase_if(shows, [](Ref<Node> show) { return !IsOnScreen(show); });
	erase_if(occupations, [](const Occupation &occupation) { return !occupation.node; });
	erase_if(queue, [](const Notice &notice) {
		// CanShow relies on this: it uses the place of a notice without a null check.
		const bool hasPlace = notice.IsWindow() || NoticePlace::ByName(notice.placeName);
		return notice.endTime < Time::GameTime() || !hasPlace;
	});
}

void NoticeQueue::MarkUnasked(double openedSince)
{
	Popup::LockOpenedSince(openedSince);
	ClosesAfterRewards::MarkOpenedSince(openedSince);
	windowOpener.MarkNotice();
}

// The queue is a component of the window layer, and ends with its scene.
Ref<NoticeQueue> NoticeQueue::Inst()
{
	// The queue is created on first use, by whichever call comes first in the scene.
	Ref<Node> layer = Popup::Root();
	return layer ? layer->GetOrAdd<NoticeQueue>() : nullptr;
}

// Windows open right after the player has entered a scene, or once the player is idle. In between, one would catch a tap on Quick Start.
bool NoticeQueue::IsLookingAround() const
{
	constexpr double ARRIVAL_SECONDS = 0.5, LOOK_AROUND_SECONDS = 3;
	const double now = Time::GameTime();
	// Holds only while nothing has been shown since the arrival. After entering at 100 s it is
	// true from just after 100.5 until 103; a press at 102 extends that to 105.
	return lastShowTime < sceneStartTime && now - sceneStartTime > ARRIVAL_SECONDS &&
		now - max(sceneStartTime, windowOpener.LastPressTime()) < LOOK_AROUND_SECONDS;
}

// The pause counts from the last thing on the screen: an answer that had nothing to show adds none.
bool NoticeQueue::IsPauseOver() const
{
	constexpr double PAUSE_SECONDS = 0.25;
	return IsQuiet() && Time::GameTime() - lastShowTime >= PAUSE_SECONDS;
}

bool NoticeQueue::CanShow(const Notice &notice) const
{
	if(notice.IsWindow()) {
		if(!IsPauseOver() || IsPlayerBusy(notice.rank))
			return false;
		// Windows ranked before ARRIVAL, such as LEVEL_UP, need just the pause and an idle player.
		return notice.rank < ARRIVAL || (!windowOpener.WasPlayerJustNow() && !IsLookingAround());
	}
	Ref<NoticePlace> place = NoticePlace::ByName(notice.placeName);
	if(!place->IsFree())
		return false;
	const bool disturbsNobody = place->showsBesideOthers && !IsShowRunning();
	// Without the pause, no window may be open, and the notice must be AT_ONCE or have a place
	// beside others while no show runs.
	return IsPauseOver() || (!IsWindowOpen() && (notice.rank == AT_ONCE || disturbsNobody));
}

void NoticeQueue::ShowNow(deque<Notice>::iterator next)
{
	// Taken out of the queue before it opens, because an opener that adds a notice would
	// invalidate the iterator.
	Notice notice = std::move(*next);
	queue.erase(next);

	Ref<NoticePlace> place = notice.IsWindow() ? nullptr : NoticePlace::ByName(notice.placeName);
	Ref<Node> shown;
	RunGuarded("what asks for attention", [&] { shown = notice.open(place ? place->node : node); });

	if(place)
		place->notice = shown;
	else
		MarkUnasked(Time::GameTime());
	// A notice beside others does not become the current one, so IsQuiet ignores it and the next
	// can follow. An opener that returned null clears the current one and blocks nothing either.
	if(!place || !place->showsBesideOthers)
		current = shown;
}

LISTEN("evt_enter_scene") { NoticeQueue::MarkArrival(); }

REFLECT(NoticeQueue, Component) {}
}
