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
	bool Touch(const Rect &a, const Rect &b) { return a.left < b.right && b.left < a.right && a.bottom < b.top && b.bottom < a.top; }
}

// The queue is a component of the window layer, and ends with its scene.
Ref<NoticeQueue> NoticeQueue::Inst()
{
	Ref<Node> layer = Popup::Root();
	return layer ? layer->GetOrAdd<NoticeQueue>() : nullptr;
}

void NoticeQueue::Tell(const Text &place, int rank, float worth, Teller tell)
{
	Ref<NoticeQueue> stage = Inst();
	if(!stage)
		return Log::Info("Nothing can be told here");
	auto after = ranges::upper_bound(stage->queue, rank, {}, &News::rank);
	stage->queue.insert(after, {place, rank, Time::GameTime() + double(worth), std::move(tell)});
}

void NoticeQueue::Tell(const Text &place, int rank, float worth, const Text &bundleName, const Text &templateName)
{
	Tell(place, rank, worth, [=](Ref<Node> at) { return Asset::LoadPrefab(at, bundleName, templateName); });
}

void NoticeQueue::Say(int rank, float worth, const Text &words, function<bool()> isStillSo)
{
	Tell("words", rank, worth, [=](Ref<Node> at) -> Ref<Node> {
		Ref<Toast> box = !isStillSo || isStillSo() ? Asset::LoadPrefab<Toast>(at, "ui_base", "words") : nullptr;
		if(!box)
			return nullptr;
		box->Say(words);
		box->isStillSo = isStillSo;
		return box->node;
	});
}

void NoticeQueue::Bring(const Text &place, int rank, Ref<Node> ready)
{
	if(!NoticePlace::Named(place))
		return Destroy(ready);
	ready->SetActive(false);
	Tell(place, rank, ALWAYS, [ready](Ref<Node> at) {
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
	return stage && !IsWindowOpen() && !IsThere(stage->told) && !IsShowOn() && Time::GameTime() >= stage->waitsUntil;
}

bool NoticeQueue::IsPlaying(int rank)
{
	Ref<NoticeQueue> stage = Inst();
	return stage && (IsShowOn() || stage->IsBusy(rank));
}

bool NoticeQueue::IsShowOn()
{
	Ref<NoticeQueue> stage = Inst();
	return stage && ranges::any_of(stage->shows, &IsThere);
}

bool NoticeQueue::IsBusy(int rank)
{
	erase_if(busy, [](const Busy &player) { return !player.node; });
	return ranges::any_of(busy, [rank](const Busy &player) { return rank >= player.rank && player.isSo(); });
}

// Windows open right after the player has entered a scene, or once the player is idle. In between, one would catch a tap on Quick Start.
bool NoticeQueue::IsLookingRound() const
{
	constexpr double ARRIVAL_SECONDS = 0.5, LOOK_AROUND_SECONDS = 3;
	double now = Time::GameTime();
	return lastSeen < entered && now - entered > ARRIVAL_SECONDS && now - max(entered, lastPress) < LOOK_AROUND_SECONDS;
}

bool NoticeQueue::CanTell(const News &news, bool isQuiet)
{
	if(news.place == WINDOW)
		return isQuiet && !IsBusy(news.rank) &&
			(news.rank < ARRIVAL || (Time::GameTime() - hisWindow >= WINDOW_PAUSE_SECONDS && !IsLookingRound()));
	Ref<NoticePlace> place = NoticePlace::Named(news.place);
	return place->IsFree() && (isQuiet || (news.rank == AT_ONCE && !IsWindowOpen()) || (place->isAside && !IsWindowOpen() && !IsShowOn()));
}

void NoticeQueue::Tell(deque<News>::iterator it)
{
	News news = std::move(*it);
	queue.erase(it);
	Ref<NoticePlace> place = news.place == WINDOW ? nullptr : NoticePlace::Named(news.place);
	Ref<Node> shown;
	Guarded("what asks for attention", [&] { shown = news.tell(place ? place->node : node); });
	if(place)
		place->told = shown;
	else {
		Popup::RestSince(Time::GameTime());
		UnaskedWindow::Mark(Time::GameTime());
		isOurs = true;
	}
	if(!place || !place->isAside)
		told = shown;
}

void NoticeQueue::OpenNext()
{
	Ref<NoticeQueue> stage = Inst();
	auto next = stage ? ranges::find(stage->queue, WINDOW, &News::place) : deque<News>::iterator();
	if(stage && next != stage->queue.end())
		stage->Tell(next);
}

void NoticeQueue::WatchWindows()
{
	constexpr double RESPONSE_SECONDS = 3;
	double now = Time::GameTime();
	if(Input::Pressed())
		lastPress = now;
	bool wasOpen = exchange(isOpen, IsWindowOpen());
	if(isOpen && !wasOpen)
		isHis = !isOurs && now - lastPress < RESPONSE_SECONDS;
	isOurs = isOurs && isOpen;
	if(isOpen && isHis)
		hisWindow = now;
}

void NoticeQueue::OnFrame()
{
	// The awaited answer has opened a window.
	if(IsWindowOpen() && exchange(waitsUntil, 0) > Time::GameTime()) {
		Popup::RestSince(quietSince);
		UnaskedWindow::Mark(quietSince);
		isOurs = true;
	}
	WatchWindows();
	if(!IsQuiet())
		quietSince = Time::GameTime();
	if(IsWindowOpen() || IsThere(told) || IsShowOn())
		lastSeen = Time::GameTime();
	erase_if(shows, [](Ref<Node> show) { return !IsThere(show); });
	// No pause after an answer that had nothing to show.
	bool isQuiet = IsQuiet() && Time::GameTime() - lastSeen >= PAUSE_SECONDS;
	erase_if(queue,
		[](const News &news) { return news.until < Time::GameTime() || (news.place != WINDOW && !NoticePlace::Named(news.place)); });
	auto next = ranges::find_if(queue, [&](const News &news) { return CanTell(news, isQuiet); });
	if(next != queue.end())
		Tell(next);
}

void NoticePlace::OnCreate() { places.push_back(this); }
void NoticePlace::OnDestroy() { erase(places, Ref<NoticePlace>(this)); }

void NoticePlace::Clear()
{
	if(told)
		Destroy(exchange(told, nullptr));
}

Ref<NoticePlace> NoticePlace::Named(const Text &name)
{
	auto place = ranges::find(places, name, [](const Ref<NoticePlace> &at) { return at->node->name; });
	return place == places.end() ? nullptr : *place;
}

bool NoticePlace::IsFree() const
{
	return node->IsLive() && ranges::none_of(places, [room = RoomOf(*node)](const Ref<NoticePlace> &other) {
		return IsThere(other->told) && Touch(room, RoomOf(*other->node));
	});
}

void Toast::Say(const Text &words)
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
