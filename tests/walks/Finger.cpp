#include "Finger.h"

#include "Walk.h"
#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/ui/docks/DockMore.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"
#include "engine/ui/LastTap.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float TAP_SECONDS = 0.05f;
	// The time between two moves of a finger that drags.
	constexpr float MOVE_SECONDS = 0.025f;

	// Whether a tap there has no effect yet, as on a window that has just opened by itself.
	bool IsLocked(Vec2 at)
	{
		Ref<Node> met = Touch::ClickTargetAt(at);
		Ref<Widget> widget = met ? met->Get<Widget>() : nullptr;
		if(ActionTrace::IsDeaf(met))
			return true;
		return LastTap::IsTooRecentFor(met, at) || (widget && widget->interactable && !widget->isPending && !widget->IsInteractable());
	}
}

void Finger::TapAt(Vec2 place) { Drag(place, place, TAP_SECONDS); }

void Finger::Tap(const Text &what)
{
	BringIntoSight(what);
	lastTap = WaitUntilAtRest(what);
	TapAgain();
}

void Finger::TapTwice(const Text &what)
{
	constexpr float LONG_FRAME_SECONDS = 0.5f;
	BringIntoSight(what);
	Vec2 at = WaitUntilAtRest(what);
	for(int i = 0; i < 2; ++i) {
		Input::Press(at);
		Input::Release(at);
	}
	walk.stage.frame(LONG_FRAME_SECONDS);
	walk.Frame();
}

// Taps whatever stands in the node's place by then.
void Finger::TapUntil(const Text &what, const Text &end)
{
	constexpr int MAX_TAPS = 30;
	constexpr float PAUSE_SECONDS = 2;

	for(int i = 0; i < MAX_TAPS && !walk.Holds(end); ++i) {
		try {
			Tap(what);
		}
		catch(const Error &) {
			if(i == 0)
				throw;
			TapAgain();
		}
		walk.Advance(PAUSE_SECONDS);
	}

	if(!walk.Holds(end))
		throw Error("it never was so");
}

// Follows a fish, and presses again now and then: after a drill or a laser the cannon waits for a new press.
void Finger::HoldUntil(const Text &place, const Text &end)
{
	constexpr float TIMEOUT_SECONDS = 60, PRESS_AGAIN_SECONDS = 3;
	Vec2 at = walk.Point(place);
	Input::Press(at);

	float heldSeconds = 0, lastPress = 0;
	while(heldSeconds < TIMEOUT_SECONDS && !walk.Holds(end)) {
		heldSeconds += walk.Frame();
		if(!place.starts_with("fish ") || !walk.Holds(place))
			continue;
		at = walk.Point(place);
		if(heldSeconds < lastPress + PRESS_AGAIN_SECONDS) {
			Input::Move(at);
			continue;
		}

		lastPress = heldSeconds;
		Input::Release(at);
		heldSeconds += walk.Frame();
		Input::Press(at);
	}

	Input::Release(at);
	walk.Frame();
	if(heldSeconds >= TIMEOUT_SECONDS)
		throw Error("it never was so");
}

void Finger::Drag(Vec2 from, Vec2 to, float seconds)
{
	walk.actionTrace.BeginPress(Touch::ClickTargetAt(from));
	Input::Press(from);

	const int moves = max(1, int(lround(seconds / MOVE_SECONDS)));
	// A finger may move several times within a frame.
	float sinceFrame = 0;
	for(int i = 1; i <= moves; ++i) {
		for(sinceFrame += MOVE_SECONDS; sinceFrame >= walk.frameSeconds - 0.001f;)
			sinceFrame -= walk.Frame();
		const float t = float(i) / float(moves);
		Input::Move({from.x + (to.x - from.x) * t, from.y + (to.y - from.y) * t});
	}

	Input::Release(to);
	walk.Frame();
}

// Follows fish of one kind while there are any. A fish at the edge or below a button has not gone.
void Finger::FollowFish(int kind, float seconds)
{
	// Throws when there is none to begin with.
	walk.BestFish(kind);

	optional<Vec2> at;
	for(float heldSeconds = 0; heldSeconds < seconds; heldSeconds += walk.Frame()) {
		vector<Ref<FishNode>> fishes = GameView::GetFishesInScreen();
		if(ranges::none_of(fishes, [&](Ref<FishNode> fish) { return fish->fishResId() == kind; }))
			break;

		try {
			const Vec2 to = walk.PointOfFish(kind);
			if(at)
				Input::Move(to);
			else
				Input::Press(to);
			at = to;
		}
		catch(const NoneError &) {
		}
	}

	if(at)
		Input::Release(*at);
	walk.Frame();
}

// Scrolls to the end, then back to the beginning, until the node can be reached.
void Finger::ScrollTo(const Text &what)
{
	constexpr int DRAGS_EACH_WAY = 12;
	for(int i = 0; i < 2 * DRAGS_EACH_WAY; ++i) {
		try {
			walk.Point(what);
			walk.Advance(0.3f);
			return;
		}
		catch(const Error &) {
		}

		const float screenShare = i < DRAGS_EACH_WAY ? -0.15f : 0.15f;
		const Vec2 middle{Screen::Pixels().x * 0.65f, Screen::Pixels().y * 0.5f};
		Drag(middle, {middle.x + Screen::Pixels().x * screenShare, middle.y}, 0.4f);
		walk.Advance(0.8f);
	}
	walk.Point(what);
}

Vec2 Finger::MiddleOf(const Node &node)
{
	const Vec2 size = node.WholeSize();
	return Touch::ToScreen(node, {(0.5f - node.pivot.x) * size.x, (0.5f - node.pivot.y) * size.y});
}

optional<Vec2> Finger::Reach(Ref<Node> node, Ref<Node> &above)
{
	const Vec2 at = MiddleOf(*node);
	above = Touch::NodeAt(at);
	return IsPartOf(above, node) || IsPartOf(node, above) ? optional(at) : nullopt;
}

// Fish never rest. A window that opens has to take taps, too.
Vec2 Finger::WaitUntilAtRest(const Text &what)
{
	constexpr int MAX_LOOKS = 40;
	Vec2 at = walk.Point(what);
	for(int i = 0; i < MAX_LOOKS && !what.starts_with("fish"); ++i) {
		walk.Advance(MOVE_SECONDS);
		const Vec2 before = exchange(at, walk.Point(what));
		if((at - before).Length() < 1 && !IsLocked(at))
			break;
	}
	return at;
}

// The node may stand further along a list or behind "More".
void Finger::BringIntoSight(const Text &what)
{
	constexpr int MAX_DRAGS = 8;
	Ref<Node> node = walk.Find(what), above;
	if(!node)
		return;
	OpenDrawer(node);

	Ref<ScrollView> list = node->FindAbove<ScrollView>();
	for(int i = 0; list && node->IsLive() && !Reach(node, above) && i < MAX_DRAGS; ++i) {
		const Vec2 from = MiddleOf(*list->node);
		const Vec2 farthest = list->node->WholeSize() * 0.4f;
		Vec2 movement = from - MiddleOf(*node);
		movement.x = list->horizontal ? clamp(movement.x, -farthest.x, farthest.x) : 0;
		movement.y = list->vertical ? clamp(movement.y, -farthest.y, farthest.y) : 0;
		if(movement.Length() < 1)
			return;

		// After a faster drag the list would run on.
		Drag(from, from + movement, 0.8f);
		walk.Advance(0.5f);
	}
}

// Opens the drawer of side buttons in which the node lies, after shutting drawers that cover it.
void Finger::OpenDrawer(Ref<Node> node)
{
	constexpr int MAX_DRAWERS = 4;
	Ref<Node> above;
	for(int i = 0; i < MAX_DRAWERS && !Reach(node, above); ++i) {
		Ref<DockMore> ownDrawer = node->FindAbove<DockMore>();
		Ref<Node> wanted = ownDrawer && IsPartOf(node, ownDrawer->drawer) ? ownDrawer->node->Find("button") : node;
		const bool canOpenDrawer = wanted != node && Reach(wanted, above);
		Ref<DockMore> openDrawer = above ? above->FindAbove<DockMore>() : nullptr;
		const bool canShutOther = openDrawer && above == openDrawer->outside;

		if(!canOpenDrawer && !canShutOther)
			return;
		TapAt(MiddleOf(*wanted));
		walk.Advance(0.3f);
	}
}
}
