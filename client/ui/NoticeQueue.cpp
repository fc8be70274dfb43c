/*
 * Holds notices sorted by rank and shows them when the scene has room for them. The static methods
 * find the queue on the window layer and add notices to it, or reasons to wait. OnFrame first
 * notes what is open and since when, then drops stale notices and shows the first that CanShow
 * admits, at most one a frame. Each NoticePlace remembers its notice, so that touching places are
 * not used together, and current keeps the scene from counting as quiet until it has gone.
 */
#include "NoticeQueue.h"

#include "Input.h"
#include "Listen.h"
#include "Middle.h"
#include "Popup.h"
#include "UnaskedWindow.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// A pause between two notices.
	constexpr double PAUSE_SECONDS = 0.25;
	// After the player has closed a window, no other opens by itself for this long.
	constexpr double WINDOW_PAUSE_SECONDS = 8;

	// When the player entered this scene.
	double entered = -1e9;

	bool IsThere(Ref<Node> node) { return node && node->IsLive(); }

	Rect RoomOf(const Node &node)
	{
		auto corners = node.WorldCorners();
		return {corners[0].x, corners[0].y, corners[2].x, corners[2].y};
	}

	// Edges that only meet do not count: a room that ends at x = 100 and one that starts there do
	// not touch.
	bool Touch(const Rect &a, const Rect &b) { return a.left < b.right && b.left < a.right && a.bottom < b.top && b.bottom < a.top; }
}

// The queue is a component of the window layer, and ends with its scene.
Ref<NoticeQueue> NoticeQueue::Inst()
{
	Ref<Node> layer = Popup::Root();
	return layer ? layer->GetOrAdd<NoticeQueue>() : nullptr;
}

void NoticeQueue::Add(const Text &place, int rank, float lifetime, Opener tell)
{
	Ref<NoticeQueue> stage = Inst();
	if(!stage)
		return Log::Info("Nothing can be told here");
	// Equal ranks keep their order of arrival: a 20 added to 0, 20, 60 goes before the 60.
	auto after = ranges::upper_bound(stage->queue, rank, {}, &Notice::rank);
	stage->queue.insert(after, {place, rank, Time::GameTime() + double(lifetime), std::move(tell)});
}

void NoticeQueue::Add(const Text &place, int rank, float lifetime, const Text &bundleName, const Text &templateName)
{
	Add(place, rank, lifetime, [=](Ref<Node> at) { return Asset::LoadPrefab(at, bundleName, templateName); });
}

void NoticeQueue::AddText(int rank, float lifetime, const Text &words, function<bool()> isStillSo)
{
	Add("words", rank, lifetime, [=](Ref<Node> at) -> Ref<Node> {
		// Asked once here, because the words may have become untrue in the queue, and then by the
		// toast on each frame.
		Ref<Toast> box = !isStillSo || isStillSo() ? Asset::LoadPrefab<Toast>(at, "ui_base", "words") : nullptr;
		if(!box)
			return nullptr;
		box->ShowText(words);
		box->isStillSo = isStillSo;
		return box->node;
	});
}

void NoticeQueue::AddNode(const Text &place, int rank, Ref<Node> ready)
{
	if(!NoticePlace::ByName(place))
		return Destroy(ready);
	ready->SetActive(false);
	Add(place, rank, ALWAYS, [ready](Ref<Node> at) {
		// The node may have been destroyed while it waited; then nothing is shown.
		if(ready) {
			ready->SetParent(at, false);
			ready->SetActive(true);
		}
		return ready;
	});
}

void NoticeQueue::WaitFor(Ref<Node> show)
{
	if(Ref<NoticeQueue> stage = Inst(); stage && ranges::find(stage->shows, show) == stage->shows.end())
		stage->shows.push_back(show);
}

void NoticeQueue::WaitWhile(Ref<Node> node, function<bool()> isBusy, int rank)
{
	if(Ref<NoticeQueue> stage = Inst())
		stage->busy.push_back({node, std::move(isBusy), rank});
}

void NoticeQueue::WaitForAnswer(float seconds)
{
	if(Ref<NoticeQueue> stage = Inst())
		stage->waitsUntil = seconds > 0 ? Time::GameTime() + double(seconds) : 0;
}

bool NoticeQueue::IsWindowOpen()
{
	return Popup::GetListViewCount() || PopTop::GetListViewCount() || (Middle::inst && Middle::GetChildrenCount());
}

bool NoticeQueue::IsQuiet()
{
	Ref<NoticeQueue> stage = Inst();
	return stage && !IsWindowOpen() && !IsThere(stage->current) && !IsShowRunning() && Time::GameTime() >= stage->waitsUntil;
}

bool NoticeQueue::IsPlaying(int rank)
{
	Ref<NoticeQueue> stage = Inst();
	return stage && (IsShowRunning() || stage->IsBusy(rank));
}

bool NoticeQueue::IsShowRunning()
{
	Ref<NoticeQueue> stage = Inst();
	return stage && ranges::any_of(stage->shows, &IsThere);
}

bool NoticeQueue::IsBusy(int rank)
{
	// An entry lasts no longer than its node, so nobody has to take it back.
	erase_if(busy, [](const Busy &player) { return !player.node; });
	// An entry of rank 30 holds back ranks 30 and above, while rank 20 still passes.
	return ranges::any_of(busy, [rank](const Busy &player) { return rank >= player.rank && player.isSo(); });
}

// Windows open right after the player has entered a scene, or once the player is idle. In between, one would catch a tap on Quick Start.
bool NoticeQueue::HasJustEntered() const
{
	constexpr double ARRIVAL_SECONDS = 0.5, LOOK_AROUND_SECONDS = 3;
	double now = Time::GameTime();
	// Also false in the first half second, and once anything has been seen since the arrival. If
	// the player enters at 100 and last presses at 102, this holds from just after 100.5 until
	// 105.
	return lastSeen < entered && now - entered > ARRIVAL_SECONDS && now - max(entered, lastPress) < LOOK_AROUND_SECONDS;
}

bool NoticeQueue::CanShow(const Notice &news, bool isQuiet)
{
	// Ranks below ARRIVAL skip both the pause after the player's own window and the check for a
	// recent arrival.
	if(news.place == WINDOW)
		return isQuiet && !IsBusy(news.rank) &&
			(news.rank < ARRIVAL || (Time::GameTime() - lastPlayerWindow >= WINDOW_PAUSE_SECONDS && !HasJustEntered()));
	// Not null here: OnFrame has just dropped the notices whose place is missing.
	Ref<NoticePlace> place = NoticePlace::ByName(news.place);
	return place->IsFree() &&
		(isQuiet || (news.rank == AT_ONCE && !IsWindowOpen()) || (place->isAside && !IsWindowOpen() && !IsShowRunning()));
}

void NoticeQueue::Add(deque<Notice>::iterator it)
{
	Notice news = std::move(*it);
	// Taken out before it is opened, because an opener that adds a notice would invalidate the
	// iterator.
	queue.erase(it);
	Ref<NoticePlace> place = news.place == WINDOW ? nullptr : NoticePlace::ByName(news.place);
	Ref<Node> shown;
	RunGuarded("what asks for attention", [&] { shown = news.open(place ? place->node : node); });
	if(place)
		place->notice = shown;
	else {
		Popup::LockOpenedSince(Time::GameTime());
		UnaskedWindow::MarkOpenedSince(Time::GameTime());
		// Tells WatchWindows on the next frame that this window is not the player's.
		isNoticeWindow = true;
	}
	// What runs aside does not become current, so it does not end the quiet for the others.
	if(!place || !place->isAside)
		current = shown;
}

// Does not ask CanShow. The queue is sorted, so the first window found has the lowest rank.
void NoticeQueue::OpenNext()
{
	Ref<NoticeQueue> stage = Inst();
	auto next = stage ? ranges::find(stage->queue, WINDOW, &Notice::place) : deque<Notice>::iterator();
	if(stage && next != stage->queue.end())
		stage->Add(next);
}

void NoticeQueue::WatchWindows()
{
	constexpr double RESPONSE_SECONDS = 3;
	double now = Time::GameTime();
	if(Input::WasPressed())
		lastPress = now;
	bool wasOpen = exchange(isOpen, IsWindowOpen());
	// Judged only at the moment of opening: a press less than 3 seconds before makes it the
	// player's window.
	if(isOpen && !wasOpen)
		isPlayerWindow = !isNoticeWindow && now - lastPress < RESPONSE_SECONDS;
	isNoticeWindow = isNoticeWindow && isOpen;
	// Renewed while the window is open, so the 8 seconds count from its closing.
	if(isOpen && isPlayerWindow)
		lastPlayerWindow = now;
}

void NoticeQueue::OnFrame()
{
	// The awaited answer has opened a window.
	if(IsWindowOpen() && exchange(waitsUntil, 0) > Time::GameTime()) {
		// Must come before quietSince is renewed below, or the time would be later than the
		// opening of the window it is meant to catch.
		Popup::LockOpenedSince(quietSince);
		UnaskedWindow::MarkOpenedSince(quietSince);
		isNoticeWindow = true;
	}
	WatchWindows();
	if(!IsQuiet())
		quietSince = Time::GameTime();
	if(IsWindowOpen() || IsThere(current) || IsShowRunning())
		lastSeen = Time::GameTime();
	erase_if(shows, [](Ref<Node> show) { return !IsThere(show); });
	// No pause after an answer that had nothing to show.
	bool isQuiet = IsQuiet() && Time::GameTime() - lastSeen >= PAUSE_SECONDS;
	erase_if(queue,
		[](const Notice &news) { return news.until < Time::GameTime() || (news.place != WINDOW && !NoticePlace::ByName(news.place)); });
	// A notice that must wait does not block those behind it.
	auto next = ranges::find_if(queue, [&](const Notice &news) { return CanShow(news, isQuiet); });
	if(next != queue.end())
		Add(next);
}

void NoticePlace::OnCreate() { places.push_back(this); }
void NoticePlace::OnDestroy() { erase(places, Ref<NoticePlace>(this)); }

void NoticePlace::Clear()
{
	if(notice)
		Destroy(exchange(notice, nullptr));
}

Ref<NoticePlace> NoticePlace::ByName(const Text &name)
{
	auto place = ranges::find(places, name, [](const Ref<NoticePlace> &at) { return at->node->name; });
	return place == places.end() ? nullptr : *place;
}

bool NoticePlace::IsFree() const
{
	// The place itself is in the list, so its own notice counts as well.
	return node->IsLive() && ranges::none_of(places, [room = RoomOf(*node)](const Ref<NoticePlace> &other) {
		return IsThere(other->notice) && Touch(room, RoomOf(*other->node));
	});
}

void Toast::ShowText(const Text &words)
{
	text->text = words;
	Destroy(node, seconds);
}

void Toast::OnFrame()
{
	if(isStillSo && !isStillSo())
		Destroy(node);
}

LISTEN("evt_enter_scene", Args) { entered = Time::GameTime(); }

REFLECT(NoticeQueue, Component) {}
REFLECT(NoticePlace, Component) { FIELDS(isAside); }
REFLECT(Toast, Component) { FIELDS(text, seconds); }
}
