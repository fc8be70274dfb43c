/*
 * Finds room on the table for win panels and sums by adding up what each possible point would
 * cover and taking the least. Lasting panels are kept in one list and choose among places over a
 * seat; short-lived ones have their own list and search a grid around the point they ask for. Both
 * reckon with the bosses on the screen. One owner at a time holds the stage, and taking it sends
 * the lasting panels aside: those with a picture to the purse, the others to a freer place or out
 * of sight. Panels must be reserved first and then name the node to move.
 */
#include "WinPanelPlaces.h"

#include "EventCenter.h"
#include "FishTables.h"
#include "GameView.h"
#include "NoticeQueue.h"
#include "Position.h"
#include "Screen.h"
#include "TouchEngine.h"
#include "UI.h"
#include "View.h"

using namespace std;

namespace Rivu {
namespace {
	// The part of its box that a boss or picture fills.
	constexpr float FILLED_PART = 0.75f;

	// The offsets of a grid around a point, the nearest first.
	vector<Vec2> OffsetsByDistance()
	{
		// The grid reaches 34 * 30 = 1020 units to each side and 18 * 30 = 540 up and down, which
		// makes 69 * 37 = 2553 offsets.
		constexpr int COLUMNS = 34, ROWS = 18;
		constexpr float STEP = 30;
		vector<Vec2> offsets;
		for(int x = -COLUMNS; x <= COLUMNS; ++x)
			for(int y = -ROWS; y <= ROWS; ++y)
				offsets.push_back({float(x) * STEP, float(y) * STEP});
		// Nearest relies on this order: the first point that covers nothing is then also the
		// closest one.
		ranges::stable_sort(offsets, {}, &Vec2::Length);
		return offsets;
	}
}

Vec2 WinPanelPlaces::Reserve(Ref<Node> owner, Vec2 size, const vector<Vec2> &places)
{
	// Notices ask again in each frame. The same size and a place still on offer give the old point
	// without a new search, so the panel stays put.
	if(auto own = ranges::find(reserved, owner, &Spot::owner);
		own != reserved.end() && own->size == size && ranges::find(places, own->at) != places.end())
		return own->at;
	// The new entry starts without the seat, picture and prize mark of the old one, so these have
	// to be set again after a change of size or place.
	erase_if(reserved, [&](const Spot &spot) { return !spot.owner || spot.owner == owner; });
	// Among equally covered places the first wins, so callers put the preferred one first. The
	// list must not be empty.
	Vec2 at = *ranges::min_element(places, {}, [&](Vec2 point) { return CoveredOfAll(point, size, owner); });
	reserved.push_back({owner, at, size});
	return at;
}

float WinPanelPlaces::CoveredArea(Vec2 at, Vec2 size, Ref<Node> owner)
{
	float covered = CoveredOfShow(at, size, owner);
	// The stage owner's spot is left out because CoveredOfShow has already counted it. Overlaps
	// are summed, so an area under two panels counts twice.
	for(const Spot &spot : reserved)
		if(spot.owner && spot.owner != owner && spot.owner != stage)
			covered += spot.CoveredArea(at, size);
	return covered;
}

float WinPanelPlaces::CoveredOfAll(Vec2 at, Vec2 size, Ref<Node> owner)
{
	float covered = CoveredArea(at, size, owner);
	// Expired entries stay in the list until the next PlacePassing, so the time has to be tested
	// here too.
	for(const Passing &other : passing)
		if(other.spot.owner && other.until > Time::GameTime())
			covered += other.spot.CoveredArea(at, size);
	return covered;
}

float WinPanelPlaces::CoveredOfShow(Vec2 at, Vec2 size, Ref<Node> owner)
{
	// The middle of a show, from -235 to 235 across and from -95 to 265 in height. It counts even
	// when the stage's owner has reserved no spot of its own.
	const Spot faces{nullptr, {0, 85}, {470, 360}};
	float covered = 0;
	for(const Spot &boss : Bosses())
		covered += boss.CoveredArea(at, size);
	if(IsStageFree() || stage == owner)
		return covered;
	if(auto stageSpot = ranges::find(reserved, stage, &Spot::owner); stageSpot != reserved.end())
		covered += stageSpot->CoveredArea(at, size);
	return covered + faces.CoveredArea(at, size);
}

void WinPanelPlaces::ReserveStage(Ref<Node> owner)
{
	// The first owner keeps the stage; a second request has no effect until ReleaseStage.
	if(!IsStageFree())
		return;
	stage = owner;
	// Must follow the assignment, since the moving and hiding depend on whether the stage is free.
	MoveAside();
}

void WinPanelPlaces::EndSums()
{
	// Only marks the sums. Their entries stay until PlacePassing clears them out.
	for(Passing &sum : passing)
		sum.isOver = true;
}

void WinPanelPlaces::ReserveMiddle(Ref<Node> owner)
{
	middle.push_back(owner);
	ClearAway();
}

void WinPanelPlaces::ClearAway()
{
	constexpr float FADE_SECONDS = 0.25f;
	EndSums();
	for(const Spot &spot : reserved) {
		if(spot.owner && spot.isPrize && spot.moved) {
			spot.moved->GetOrAdd<CanvasGroup>();
			RunAction(spot.moved, GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, 0));
		}
	}
	// The room is free at once, while the panels are still fading. Without an entry they are no
	// longer moved either.
	erase_if(reserved, &Spot::isPrize);
	if(Ref<NoticePlace> tip = NoticePlace::ByName("words"))
		tip->Clear();
}

void WinPanelPlaces::ClearAwayFor(Ref<Node> show)
{
	constexpr float EVERY_SECONDS = 0.25f;
	constexpr int TIMES = 7;
	// Clears 7 times, a quarter of a second apart, so that prizes that turn up while the show
	// begins go as well.
	RunAction(show, GAction::Repeat(Sequence({CallFunc(show.Get(), [] { ClearAway(); }), DelayTime(EVERY_SECONDS)}), TIMES));
}

void WinPanelPlaces::MarkPrize(Ref<Node> owner)
{
	// Works only after Reserve; an owner without a spot is passed over.
	if(auto spot = ranges::find(reserved, owner, &Spot::owner); spot != reserved.end())
		spot->isPrize = true;
}

bool WinPanelPlaces::IsOwn(int relativeSeat) { return relativeSeat == Position::GetOwnRelativeSeat(); }

void WinPanelPlaces::StepsAside(Ref<Node> owner, Ref<Node> moved, Ref<Node> picture, Vec2 sum)
{
	auto spot = ranges::find(reserved, owner, &Spot::owner);
	if(spot == reserved.end())
		return;
	// HideIfCovered acts only on a change of the flag. Without this reset a transparent panel
	// would count as shown and stay invisible.
	if(spot->isHidden && spot->moved)
		spot->moved->Get<CanvasGroup>()->alpha = 1;
	spot->isHidden = false;
	// Taken once for each node, because on later calls Move may already have shrunk it.
	if(spot->moved != moved)
		spot->scale = moved->localScale;
	spot->moved = moved;
	spot->picture = picture;
	spot->sum = sum;
	if(picture && !IsStageFree())
		MoveToPurse(*spot, 0);
	HideIfCovered(*spot, 0);
}

void WinPanelPlaces::Move(Spot &spot, Vec2 at, float size, float seconds)
{
	// The exchange stores the new point and yields the old one. The ratio turns canvas units into
	// those of the node's parent: with world scales of 1 and 2, a way of 100 becomes 50.
	const Vec2 way = (at - exchange(spot.at, at)) * (UI::canvas->WorldScale().x / spot.moved->Parent()->WorldScale().x);
	RunAction(spot.moved, GAction::MoveBy(seconds, way)->Ease(EaseType::CubicOut));
	if(spot.picture)
		RunAction(spot.moved, ScaleTo(seconds, spot.scale.x * size, spot.scale.y * size, 1));
}

// Moves the panel to the purse's inner corner, beside both columns of buttons.
void WinPanelPlaces::MoveToPurse(Spot &spot, float seconds)
{
	constexpr Vec2 CORNER{112, 56};
	if(spot.isOnPurse)
		return;
	// Keeps a second call from starting the move again. MoveAside clears it when the panel
	// returns.
	spot.isOnPurse = true;
	const Vec2 purse = Position::GetPropertyPositionUI(spot.relativeSeat);
	// The corner lies towards the middle on both axes: to the right of a purse at the left, to the
	// left of one at the right.
	const Vec2 toCorner{purse.x < 0 ? CORNER.x : -CORNER.x, Position::Inward(spot.relativeSeat).y * CORNER.y};
	// Taking off the sum's offset brings the sum to the corner, not the panel's own point.
	Move(spot, purse + toCorner - spot.sum, ON_PURSE, seconds);
}

// While the stage is taken, a panel with a picture keeps only its sum, at the player's purse. Others' panels without one are hidden.
void WinPanelPlaces::HideIfCovered(Spot &spot, float seconds)
{
	constexpr float COVERED_PART = 0.4f;
	// Only bosses and the show count here, not other panels. A panel of 200 by 100 is covered when
	// more than 8000 of its 20000 units are.
	const bool isCovered = CoveredOfShow(spot.at, spot.size, spot.owner) > spot.size.x * spot.size.y * COVERED_PART;
	auto hide = [seconds](Ref<Node> shown, bool &wasHidden, bool isHidden) {
		if(!shown || wasHidden == isHidden)
			return;
		// The flag belongs to the spot. Acting only when it changes keeps repeated calls from
		// starting the fade anew.
		wasHidden = isHidden;
		Ref<CanvasGroup> group = shown->GetOrAdd<CanvasGroup>();
		if(seconds)
			RunAction(shown, GAction::CanvasGroupAlphaFadeTo(seconds, isHidden ? 0 : 1));
		else
			group->alpha = isHidden ? 0 : 1;
	};
	const bool isOthers = !IsOwn(spot.relativeSeat) && (scene || (!IsStageFree() && !spot.picture));
	hide(spot.moved, spot.isHidden, isOthers || (!spot.picture && isCovered));
	// The picture is hidden apart from the panel, so the sum can stay visible without it.
	hide(spot.picture, spot.isBare, !IsStageFree() || isCovered);
}

void WinPanelPlaces::MoveAside()
{
	constexpr float MOVE_SECONDS = 0.4f;
	constexpr Vec2 MARGIN{40, 40};
	// A panel moves only when it uncovers so much of itself, or comes so much nearer to its home.
	constexpr float WORTHWHILE_PART = 0.05f, WORTHWHILE_DISTANCE = 60;

	for(Spot &spot : reserved) {
		if(!spot.owner || !spot.moved)
			continue;
		if(spot.picture && !IsStageFree()) {
			MoveToPurse(spot, MOVE_SECONDS);
			HideIfCovered(spot, MOVE_SECONDS);
			continue;
		}

		const vector<Vec2> places = PlacesOverSeat(spot.size, spot.relativeSeat, spot.inward);
		auto covered = [&](Vec2 point) { return CoveredOfAll(point, spot.size + MARGIN, spot.owner); };
		Vec2 at = *ranges::min_element(places, {}, covered);
		// The new place is measured with a margin and the present one without, so a move must gain
		// clearly. For a panel of 200 by 100 more than 1000 units have to come free.
		const float uncovers = CoveredOfAll(spot.at, spot.size, spot.owner) - covered(at);
		// The first place in the list is the home over the seat, which PlacesOverSeat has to keep
		// so.
		const float comesNearer = (spot.at - places[0]).Length() - (at - places[0]).Length();

		const bool isWorthwhile = uncovers > spot.size.x * spot.size.y * WORTHWHILE_PART ||
			(covered(at) == 0 && comesNearer >= WORTHWHILE_DISTANCE);
		// A panel at the purse goes back even if that uncovers nothing, and regains its full size.
		if(spot.isOnPurse || isWorthwhile) {
			spot.isOnPurse = false;
			Move(spot, at, 1, MOVE_SECONDS);
		}
		// Move has already stored the new point, so the panel is judged by where it is going.
		HideIfCovered(spot, MOVE_SECONDS);
	}
}

void WinPanelPlaces::ReleaseStage(Ref<Node> owner)
{
	// Only the holder can free the stage. Panels come back with the next MoveAside, not from here.
	if(stage == owner)
		stage = nullptr;
}

// Medals don't count: they stay for minutes.
bool WinPanelPlaces::IsFree(Vec2 at, Vec2 size)
{
	constexpr float MEDAL_WIDTH = 60;
	return ranges::none_of(reserved,
		[&](const Spot &spot) { return spot.owner && spot.size.x > MEDAL_WIDTH && spot.CoveredArea(at, size) > 0; });
}

bool WinPanelPlaces::IsBossAtSide(bool isRight)
{
	constexpr float COLUMN = 80;
	// On a screen 1280 wide this is 560. A boss 200 wide at x 500 reaches 600 and so counts as
	// being at the right; for the left the sign of x is turned.
	const float inner = Position::SizeUI().x * 0.5f - COLUMN;
	const float outward = isRight ? 1.f : -1.f;
	return ranges::any_of(Bosses(), [&](const Spot &boss) { return boss.at.x * outward + boss.size.x * 0.5f > inner; });
}

Vec2 WinPanelPlaces::ReserveOverSeat(Ref<Node> owner, Vec2 size, int relativeSeat, float inward)
{
	Vec2 at = Reserve(owner, size, PlacesOverSeat(size, relativeSeat, inward));
	// Reserve has just kept or added this entry, so the search finds it. The reference holds only
	// until the list changes.
	Spot &spot = *ranges::find(reserved, owner, &Spot::owner);
	spot.relativeSeat = relativeSeat;
	spot.inward = inward;
	return at;
}

vector<Vec2> WinPanelPlaces::PlacesOverSeat(Vec2 size, int relativeSeat, float inward)
{
	constexpr float STEP = 10, FURTHEST = 300, OUTWARD = 90;
	// There are buttons at the edge, between the seats: a row, a column, and a second one at the left.
	constexpr float ROW_HEIGHT = 85, COLUMN_WIDTH = 80, BOTH_COLUMNS_WIDTH = 142;
	constexpr float CANNON_HEIGHT = 230, WHEEL_WIDTH = 200;

	Vec2 inwards = Position::Inward(relativeSeat);
	// Sideways points from the home towards the middle of the screen, so subtracting it leads to
	// the outer edge.
	const Vec2 home = Position::GetPositionOverSeatUI(relativeSeat, inward, size.x), sideways{home.x < 0 ? 1.f : -1.f, 0};
	vector<Vec2> places{home};

	const bool isSmall = size.x <= WHEEL_WIDTH;
	float outward = 0;
	if(!IsStageFree()) {
		const float buttons = home.x < 0 && isSmall ? BOTH_COLUMNS_WIDTH : COLUMN_WIDTH;
		// What is left between the panel and the buttons. At 1280 wide, with a home at x -300, a
		// panel 180 wide gets 640 - 142 - 90 - 300 = 108, so it may go out by up to 100 in steps
		// of 10. A negative result adds no outer places.
		outward = Position::SizeUI().x * 0.5f - buttons - size.x * 0.5f - abs(home.x);
	}
	// The upgrade button stands at the lower right while the stage is free. A panel larger than a wheel would reach the buttons.
	else if(relativeSeat != Position::LOWER_RIGHT && isSmall)
		outward = OUTWARD;

	const bool isOwn = IsOwn(relativeSeat);
	const float toTop = Position::SizeUI().y - CANNON_HEIGHT - inward - size.y * 0.5f, toMiddle = Position::SizeUI().y * 0.5f - inward;
	// The player's own panels may rise nearly to the opposite cannon, others' only to the middle.
	// At a height of 720, with an inward distance of 150 and a panel 100 high, that is 290 against
	// 210.
	const float upward = min(FURTHEST, isOwn ? toTop : toMiddle);

	for(float distance = STEP; distance <= FURTHEST; distance += STEP) {
		if(distance <= outward)
			places.push_back(home - sideways * distance);
		// The player's notices appear beside the own seat.
		if(distance <= upward)
			places.push_back(home + inwards * distance);
		// Towards the middle the panel must clear the row of buttons. With a height of 100 and an
		// inward distance of 100 it is lifted by 50 + 85 - 100 = 35.
		places.push_back(home + sideways * distance + inwards * max(size.y * 0.5f + ROW_HEIGHT - inward, 0.f));
	}

	// The outermost column reaches further up.
	const float beside = isOwn ? 110 : 0;
	for(float up = 2 * STEP; up <= upward + beside && outward > 0; up += 2 * STEP)
		places.push_back(home - sideways * outward + inwards * up);
	// This coarser grid comes last, so one of its places wins only when it covers less than all
	// the earlier ones.
	for(float up = 2 * STEP; up <= upward; up += 2 * STEP)
		for(float distance = 2 * STEP; distance <= FURTHEST; distance += 2 * STEP)
			places.push_back(home + sideways * distance + inwards * up);

	return places;
}

bool WinPanelPlaces::IsMiddleFree()
{
	erase_if(middle, [](const Ref<Node> &owner) { return !owner; });
	return middle.empty();
}

const vector<WinPanelPlaces::Spot> &WinPanelPlaces::Bosses()
{
	static double updated = -1;
	// Scoring asks for the bosses at many points. They are gathered once for each game time, and
	// the returned reference shows the new list after the next refresh.
	if(updated == Time::GameTime())
		return bosses;
	updated = Time::GameTime();
	bosses.clear();
	if(GameView::inst) {
		// Bosses in their own show are left out. A radius of 100 makes a box 150 wide before the
		// conversion to UI units.
		for(Ref<FishNode> fish : GameView::inst->GetFishesInScreen())
			if(Config::fishes.Get(fish->fishResId, &Config::Fish::fishType) == Config::Fish::BOSS && !fish->view->isInShow)
				bosses.push_back({fish->node, *GameView::inst->GetFishPosUI(fish->fishId),
					Position::View2UI({fish->GetRadius(), fish->GetRadius()}) * 2 * FILLED_PART});
	}
	return bosses;
}

Vec2 WinPanelPlaces::BesideBoss(Vec2 at, Vec2 to)
{
	constexpr float SPREAD = 0.3f;
	// Only x changes, towards the side of the target. With a boss at 0 that is 200 wide, a point
	// at 50 and a target at the right, the result is 100 + 50 * 0.3 = 115.
	for(const Spot &boss : Bosses())
		if(const float rim = boss.size.x / 2, away = at.x - boss.at.x; abs(away) < 2 * rim && abs(at.y - boss.at.y) < 2 * rim)
			at.x = boss.at.x + copysign(rim + abs(away) * SPREAD, to.x - boss.at.x);
	return at;
}

const vector<WinPanelPlaces::Spot> &WinPanelPlaces::Faces()
{
	static vector<Spot> faces;
	static double updated = -1;
	if(updated == Time::GameTime())
		return faces;
	updated = Time::GameTime();

	// Smaller pictures are coins and the like, larger ones scenery.
	constexpr float MIN_SIZE = 130, MAX_SIZE = 800;
	faces.clear();

	auto add = [](Ref<Node> whose, Vec2 size) {
		Vec3 at = UI::canvas->ToLocal(whose->WorldPos());
		// The size is brought to canvas units before the limits are tested, and reduced to its
		// filled part only afterwards. A picture of 200 by 160 passes and counts as 150 by 120.
		if(size = size * (abs(whose->WorldScale().x) / UI::canvas->WorldScale().x);
			min(size.x, size.y) > MIN_SIZE && max(size.x, size.y) < MAX_SIZE)
			faces.push_back({whose, {at.x, at.y}, size * FILLED_PART});
	};

	if(Ref<Node> shows = FindByTag("EffectRoot")) {
		for(Ref<Image> picture : shows->FindAll<Image>())
			if(!picture->adds)
				add(picture->node, picture->node->Size());
		for(Ref<FishNode> fish : shows->FindAll<FishNode>())
			add(fish->node, Vec2{fish->GetRadius(), fish->GetRadius()} * 2);
	}
	return faces;
}

vector<WinPanelPlaces::Spot> WinPanelPlaces::FixedPanels()
{
	constexpr Vec2 CANNON{150, 230}, PURSE{182, 90}, UPGRADE{274, 210}, BANNER{330, 90};
	constexpr float UPGRADE_Y = -125;

	const Vec2 half = Position::SizeUI() * 0.5f;
	vector<Spot> fixed{{nullptr, {0, half.y - BANNER.y / 2}, BANNER}};
	// PlacesOverSeat likewise reckons with the upgrade button only while the stage is free.
	if(IsStageFree())
		fixed.push_back({nullptr, {half.x - UPGRADE.x / 2, UPGRADE_Y}, UPGRADE});
	for(int relativeSeat : {Position::LOWER_LEFT, Position::LOWER_RIGHT, Position::UPPER_RIGHT, Position::UPPER_LEFT}) {
		fixed.push_back({nullptr, Position::GetSeatPositionUI(relativeSeat), CANNON});
		fixed.push_back({nullptr, Position::GetPropertyPositionUI(relativeSeat), PURSE});
	}
	return fixed;
}

Vec2 WinPanelPlaces::Nearest(Vec2 at, Vec2 size, const function<float(Vec2)> &coveredAt)
{
	static const vector<Vec2> OFFSETS = OffsetsByDistance();
	const vector<Spot> fixed = FixedPanels();
	auto isOnPanel = [&](Vec2 point) {
		return ranges::any_of(fixed, [&](const Spot &panel) { return panel.CoveredArea(point, size) > 0; });
	};

	// Boxes that lie above the touch engine. A point is refused when the panel's rectangle would
	// overlap one of them.
	const vector<Rect> pressed = Touch::BoxesAbove([](const Component &c) { return dynamic_cast<const TouchEngine *>(&c); });
	auto isOnTable = [&](Vec2 point) {
		Vec2 from = Position::UI2Screen(point - size * 0.5f), to = Position::UI2Screen(point + size * 0.5f);
		return ranges::none_of(pressed,
			[&](const Rect &box) { return box.left < to.x && box.right > from.x && box.bottom < to.y && box.top > from.y; });
	};

	// Limits for the panel's centre that keep all of it on the screen: 540 to each side for a
	// width of 200 on 1280, less what is covered at the edges. The panel must fit, because clamp
	// needs its lower limit not to exceed the upper.
	const Vec2 room = (Position::SizeUI() - size) * 0.5f;
	const float left = Screen::covered.left - room.x, right = room.x - Screen::covered.right;
	at = {clamp(at.x, left, right), clamp(at.y, -room.y, room.y)};

	// The point asked for, moved inside the screen, is also the answer when no grid point
	// qualifies.
	Vec2 freest = at;
	float leastCovered = numeric_limits<float>::max();
	for(Vec2 offset : OFFSETS) {
		const Vec2 point = at + offset;
		const bool isOutside = point.x < left || point.x > right || abs(point.y) > room.y;
		if(isOutside || isOnPanel(point))
			continue;
		// A later point must cover strictly less, so the nearer one wins a tie. The touch boxes
		// are checked only for points that would win.
		if(float covered = coveredAt(point); covered < leastCovered && isOnTable(point)) {
			freest = point;
			leastCovered = covered;
		}
		if(leastCovered == 0)
			break;
	}

	return freest;
}

Vec2 WinPanelPlaces::PlacePassing(Ref<Node> owner, Vec2 at, Vec2 size, float seconds, bool isOwn)
{
	// Panels that stay count for more than those that pass.
	constexpr float WEIGHT_OF_FIXED = 4;
	// The owner's former entry goes first, or its new place would avoid its old one.
	erase_if(passing,
		[&](const Passing &other) { return !other.spot.owner || other.spot.owner == owner || other.until < Time::GameTime(); });
	Vec2 chosen = Nearest(at, size, [&](Vec2 point) {
		// Covering 100 units of a lasting panel weighs as much as covering 400 of a passing one.
		float covered = CoveredArea(point, size) * WEIGHT_OF_FIXED;
		for(const Spot &face : Faces())
			covered += face.CoveredArea(point, size) * WEIGHT_OF_FIXED;
		// The player's own sums ignore those of others and may land on them; IsOvertaken then
		// reports the others as covered.
		for(const Passing &other : passing)
			if(other.isOwn || !isOwn)
				covered += other.spot.CoveredArea(point, size);
		return covered;
	});
	passing.push_back({{owner, chosen, size}, Time::GameTime() + seconds, isOwn});
	return chosen;
}

optional<Vec2> WinPanelPlaces::PlacePassingNear(Ref<Node> owner, Vec2 at, Vec2 size, float seconds, bool isOwn)
{
	constexpr float MAX_DISTANCE = 90;
	Vec2 chosen = PlacePassing(owner, at, size, seconds, isOwn);
	if((chosen - at).Length() < MAX_DISTANCE)
		return chosen;
	// PlacePassing has just added its entry at the end, so this removes exactly that one. The
	// owner is then left with no passing entry.
	passing.pop_back();
	return nullopt;
}

bool WinPanelPlaces::IsOnHero(Vec2 at, Vec2 size)
{
	constexpr float MIN_ALPHA = 0.9f, COVERED_PART = 0.1f;
	constexpr float MAX_WIDTH = 1100;

	// The stage is used without a further test below, so this has to come first.
	if(IsStageFree())
		return false;
	for(Ref<Image> part : stage->FindAll<Image>()) {
		const Node &shown = *part->node;
		const Vec2 room = shown.Size();
		if(part->adds || part->color.a < MIN_ALPHA || room.x > MAX_WIDTH)
			continue;
		// The pivot need not be the centre. With a pivot of 0, 0 this adds half the size on each
		// axis.
		const Vec3 middle = UI::canvas->ToLocal(part->node->ToWorld({(0.5f - shown.pivot.x) * room.x, (0.5f - shown.pivot.y) * room.y, 0}));
		const Spot spot{
			part->node, {middle.x, middle.y}, room * (abs(part->node->WorldScale().x) / UI::canvas->WorldScale().x) * FILLED_PART};
		if(spot.CoveredArea(at, size) > size.x * size.y * COVERED_PART)
			return true;
	}
	return false;
}

bool WinPanelPlaces::IsOvertaken(Ref<Node> owner)
{
	constexpr float COVERED_PART = 0.3f;
	auto own = ranges::find(passing, owner, [](const Passing &panel) { return panel.spot.owner; });
	if(own == passing.end())
		return false;
	const Spot &spot = own->spot;
	auto covers = [&](const Spot &face) { return face.CoveredArea(spot.at, spot.size) > spot.size.x * spot.size.y * COVERED_PART; };
	// A boss or a face must cover more than 30% of the panel, but for another player's panel the
	// slightest overlap with one of the player's own is enough.
	return ranges::any_of(Bosses(), covers) || ranges::any_of(Faces(), covers) ||
		(!own->isOwn && ranges::any_of(passing, [&](const Passing &other) {
			return other.isOwn && other.spot.owner && other.spot.CoveredArea(spot.at, spot.size) > 0;
		}));
}
}
