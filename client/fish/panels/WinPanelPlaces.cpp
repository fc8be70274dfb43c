#include "WinPanelPlaces.h"

#include "EventCenter.h"
#include "FishTables.h"
#include "Game.h"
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
		constexpr int COLUMNS = 34, ROWS = 18;
		constexpr float STEP = 30;
		vector<Vec2> offsets;
		for(int x = -COLUMNS; x <= COLUMNS; ++x)
			for(int y = -ROWS; y <= ROWS; ++y)
				offsets.push_back({float(x) * STEP, float(y) * STEP});
		ranges::stable_sort(offsets, {}, &Vec2::Length);
		return offsets;
	}
}

Vec2 WinPanelPlaces::Reserve(Ref<Node> who, Vec2 size, const vector<Vec2> &places)
{
	if(auto own = ranges::find(reserved, who, &Spot::who);
		own != reserved.end() && own->size == size && ranges::find(places, own->at) != places.end())
		return own->at;
	erase_if(reserved, [&](const Spot &spot) { return !spot.who || spot.who == who; });
	Vec2 at = *ranges::min_element(places, {}, [&](Vec2 place) { return CoveredOfAll(place, size, who); });
	reserved.push_back({who, at, size});
	return at;
}

float WinPanelPlaces::CoveredArea(Vec2 at, Vec2 size, Ref<Node> who)
{
	float all = CoveredOfShow(at, size, who);
	for(const Spot &spot : reserved)
		if(spot.who && spot.who != who && spot.who != stage)
			all += spot.CoveredArea(at, size);
	return all;
}

float WinPanelPlaces::CoveredOfAll(Vec2 at, Vec2 size, Ref<Node> who)
{
	float all = CoveredArea(at, size, who);
	for(const Passing &other : passing)
		if(other.spot.who && other.until > Time::GameTime())
			all += other.spot.CoveredArea(at, size);
	return all;
}

float WinPanelPlaces::CoveredOfShow(Vec2 at, Vec2 size, Ref<Node> who)
{
	const Spot faces{nullptr, {0, 85}, {470, 360}};
	float all = 0;
	for(const Spot &boss : Bosses())
		all += boss.CoveredArea(at, size);
	if(IsStageFree() || stage == who)
		return all;
	if(auto said = ranges::find(reserved, stage, &Spot::who); said != reserved.end())
		all += said->CoveredArea(at, size);
	return all + faces.CoveredArea(at, size);
}

void WinPanelPlaces::ReserveStage(Ref<Node> who)
{
	if(!IsStageFree())
		return;
	stage = who;
	MoveAside();
}

void WinPanelPlaces::EndSums()
{
	for(Passing &sum : passing)
		sum.isOver = true;
}

void WinPanelPlaces::ReserveMiddle(Ref<Node> who)
{
	middle.push_back(who);
	ClearAway();
}

void WinPanelPlaces::ClearAway()
{
	constexpr float FADE_SECONDS = 0.25f;
	EndSums();
	for(const Spot &spot : reserved) {
		if(spot.who && spot.isPrize && spot.moved) {
			spot.moved->GetOrAdd<CanvasGroup>();
			RunAction(spot.moved, GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, 0));
		}
	}
	erase_if(reserved, &Spot::isPrize);
	if(Ref<NoticePlace> tip = NoticePlace::ByName("words"))
		tip->Clear();
}

void WinPanelPlaces::ClearAwayFor(Ref<Node> show)
{
	constexpr float EVERY_SECONDS = 0.25f;
	constexpr int TIMES = 7;
	RunAction(show, GAction::Repeat(Sequence({CallFunc(show.Get(), [] { ClearAway(); }), DelayTime(EVERY_SECONDS)}), TIMES));
}

void WinPanelPlaces::MarkPrize(Ref<Node> who)
{
	if(auto spot = ranges::find(reserved, who, &Spot::who); spot != reserved.end())
		spot->isPrize = true;
}

bool WinPanelPlaces::IsOwn(int place) { return place == Position::GetRelativeSeat(Game::seatId); }

void WinPanelPlaces::StepsAside(Ref<Node> who, Ref<Node> moved, Ref<Node> picture, Vec2 sum)
{
	auto spot = ranges::find(reserved, who, &Spot::who);
	if(spot == reserved.end())
		return;
	if(spot->isHidden && spot->moved)
		spot->moved->Get<CanvasGroup>()->alpha = 1;
	spot->isHidden = false;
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
	spot.isOnPurse = true;
	const Vec2 purse = Position::GetPropertyPositionUI(spot.place);
	const Vec2 toCorner{purse.x < 0 ? CORNER.x : -CORNER.x, Position::Inward(spot.place).y * CORNER.y};
	Move(spot, purse + toCorner - spot.sum, ON_PURSE, seconds);
}

// While the stage is taken, a panel with a picture keeps only its sum, at the player's purse. Others' panels without one are hidden.
void WinPanelPlaces::HideIfCovered(Spot &spot, float seconds)
{
	constexpr float COVERED_PART = 0.4f;
	const bool isCovered = CoveredOfShow(spot.at, spot.size, spot.who) > spot.size.x * spot.size.y * COVERED_PART;
	auto hide = [seconds](Ref<Node> shown, bool &wasHidden, bool isHidden) {
		if(!shown || wasHidden == isHidden)
			return;
		wasHidden = isHidden;
		Ref<CanvasGroup> group = shown->GetOrAdd<CanvasGroup>();
		if(seconds)
			RunAction(shown, GAction::CanvasGroupAlphaFadeTo(seconds, isHidden ? 0 : 1));
		else
			group->alpha = isHidden ? 0 : 1;
	};
	const bool isOthers = !IsOwn(spot.place) && (scene || (!IsStageFree() && !spot.picture));
	hide(spot.moved, spot.isHidden, isOthers || (!spot.picture && isCovered));
	hide(spot.picture, spot.isBare, !IsStageFree() || isCovered);
}

void WinPanelPlaces::MoveAside()
{
	constexpr float MOVE_SECONDS = 0.4f;
	constexpr Vec2 MARGIN{40, 40};
	// A panel moves only when it uncovers so much of itself, or comes so much nearer to its home.
	constexpr float WORTHWHILE_PART = 0.05f, WORTHWHILE_DISTANCE = 60;

	for(Spot &spot : reserved) {
		if(!spot.who || !spot.moved)
			continue;
		if(spot.picture && !IsStageFree()) {
			MoveToPurse(spot, MOVE_SECONDS);
			HideIfCovered(spot, MOVE_SECONDS);
			continue;
		}

		const vector<Vec2> places = PlacesOverSeat(spot.size, spot.place, spot.inward);
		auto covered = [&](Vec2 place) { return CoveredOfAll(place, spot.size + MARGIN, spot.who); };
		Vec2 at = *ranges::min_element(places, {}, covered);
		const float uncovers = CoveredOfAll(spot.at, spot.size, spot.who) - covered(at);
		const float comesNearer = (spot.at - places[0]).Length() - (at - places[0]).Length();

		const bool isWorthwhile = uncovers > spot.size.x * spot.size.y * WORTHWHILE_PART ||
			(covered(at) == 0 && comesNearer >= WORTHWHILE_DISTANCE);
		if(spot.isOnPurse || isWorthwhile) {
			spot.isOnPurse = false;
			Move(spot, at, 1, MOVE_SECONDS);
		}
		HideIfCovered(spot, MOVE_SECONDS);
	}
}

void WinPanelPlaces::ReleaseStage(Ref<Node> who)
{
	if(stage == who)
		stage = nullptr;
}

// Medals don't count: they stay for minutes.
bool WinPanelPlaces::IsFree(Vec2 at, Vec2 size)
{
	constexpr float MEDAL_WIDTH = 60;
	return ranges::none_of(reserved,
		[&](const Spot &spot) { return spot.who && spot.size.x > MEDAL_WIDTH && spot.CoveredArea(at, size) > 0; });
}

bool WinPanelPlaces::IsBossAtSide(bool isRight)
{
	constexpr float COLUMN = 80;
	const float inner = Position::SizeUI().x * 0.5f - COLUMN;
	const float outward = isRight ? 1.f : -1.f;
	return ranges::any_of(Bosses(), [&](const Spot &boss) { return boss.at.x * outward + boss.size.x * 0.5f > inner; });
}

Vec2 WinPanelPlaces::ReserveOverSeat(Ref<Node> who, Vec2 size, int place, float inward)
{
	Vec2 at = Reserve(who, size, PlacesOverSeat(size, place, inward));
	Spot &spot = *ranges::find(reserved, who, &Spot::who);
	spot.place = place;
	spot.inward = inward;
	return at;
}

vector<Vec2> WinPanelPlaces::PlacesOverSeat(Vec2 size, int place, float inward)
{
	constexpr float STEP = 10, FURTHEST = 300, OUTWARD = 90;
	// There are buttons at the edge, between the seats: a row, a column, and a second one at the left.
	constexpr float ROW_HEIGHT = 85, COLUMN_WIDTH = 80, BOTH_COLUMNS_WIDTH = 142;
	constexpr float CANNON_HEIGHT = 230, WHEEL_WIDTH = 200;

	Vec2 inwards = Position::Inward(place);
	const Vec2 home = Position::GetPositionOverSeatUI(place, inward, size.x), sideways{home.x < 0 ? 1.f : -1.f, 0};
	vector<Vec2> places{home};

	const bool isSmall = size.x <= WHEEL_WIDTH;
	float outward = 0;
	if(!IsStageFree()) {
		const float buttons = home.x < 0 && isSmall ? BOTH_COLUMNS_WIDTH : COLUMN_WIDTH;
		outward = Position::SizeUI().x * 0.5f - buttons - size.x * 0.5f - abs(home.x);
	}
	// The upgrade button stands at the lower right while the stage is free. A panel larger than a wheel would reach the buttons.
	else if(place != 2 && isSmall)
		outward = OUTWARD;

	const bool isOwn = IsOwn(place);
	const float toTop = Position::SizeUI().y - CANNON_HEIGHT - inward - size.y * 0.5f, toMiddle = Position::SizeUI().y * 0.5f - inward;
	const float upward = min(FURTHEST, isOwn ? toTop : toMiddle);

	for(float far = STEP; far <= FURTHEST; far += STEP) {
		if(far <= outward)
			places.push_back(home - sideways * far);
		// The player's notices appear beside the own seat.
		if(far <= upward)
			places.push_back(home + inwards * far);
		places.push_back(home + sideways * far + inwards * max(size.y * 0.5f + ROW_HEIGHT - inward, 0.f));
	}

	// The outermost column reaches further up.
	const float beside = isOwn ? 110 : 0;
	for(float up = 2 * STEP; up <= upward + beside && outward > 0; up += 2 * STEP)
		places.push_back(home - sideways * outward + inwards * up);
	for(float up = 2 * STEP; up <= upward; up += 2 * STEP)
		for(float far = 2 * STEP; far <= FURTHEST; far += 2 * STEP)
			places.push_back(home + sideways * far + inwards * up);

	return places;
}

bool WinPanelPlaces::IsMiddleFree()
{
	erase_if(middle, [](const Ref<Node> &who) { return !who; });
	return middle.empty();
}

const vector<WinPanelPlaces::Spot> &WinPanelPlaces::Bosses()
{
	static double updated = -1;
	if(updated == Time::GameTime())
		return bosses;
	updated = Time::GameTime();
	bosses.clear();
	if(GameView::inst) {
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

Vec2 WinPanelPlaces::Nearest(Vec2 at, Vec2 size, const function<float(Vec2)> &covered)
{
	static const vector<Vec2> OFFSETS = OffsetsByDistance();
	// Fixed places: the task banner above the middle, cannons and purses at the edge. While the stage is free, the upgrade button and
	// the prize pool come out at the lower right.
	constexpr Vec2 CANNON{150, 230}, PURSE{182, 90}, UPGRADE{274, 210}, BANNER{330, 90};
	constexpr float UPGRADE_Y = -125;

	const Vec2 half = Position::SizeUI() * 0.5f;
	vector<Spot> fixed{{nullptr, {0, half.y - BANNER.y / 2}, BANNER}};
	if(IsStageFree())
		fixed.push_back({nullptr, {half.x - UPGRADE.x / 2, UPGRADE_Y}, UPGRADE});
	for(int place : {1, 2, 3, 4}) {
		fixed.push_back({nullptr, Position::GetSeatPositionUI(place), CANNON});
		fixed.push_back({nullptr, Position::GetPropertyPositionUI(place), PURSE});
	}

	const vector<Rect> pressed = Touch::BoxesAbove([](const Component &c) { return dynamic_cast<const TouchEngine *>(&c); });
	auto isOnTable = [&](Vec2 place) {
		Vec2 from = Position::UI2Screen(place - size * 0.5f), to = Position::UI2Screen(place + size * 0.5f);
		return ranges::none_of(pressed,
			[&](const Rect &box) { return box.left < to.x && box.right > from.x && box.bottom < to.y && box.top > from.y; });
	};

	Vec2 room = half - size * 0.5f;
	const float left = Screen::covered.left - room.x, right = room.x - Screen::covered.right;
	at = {clamp(at.x, left, right), clamp(at.y, -room.y, room.y)};

	Vec2 best = at;
	float least = numeric_limits<float>::max();
	for(Vec2 offset : OFFSETS) {
		Vec2 place = at + offset;
		if(ranges::any_of(fixed, [&](const Spot &spot) { return spot.CoveredArea(place, size) > 0; }) || place.x < left ||
			place.x > right || abs(place.y) > room.y)
			continue;
		if(float covers = covered(place); covers < least && isOnTable(place)) {
			best = place;
			least = covers;
		}
		if(least == 0)
			break;
	}

	return best;
}

Vec2 WinPanelPlaces::PlacePassing(Ref<Node> who, Vec2 at, Vec2 size, float seconds, bool isOwn)
{
	// Panels that stay count for more than those that pass.
	constexpr float WEIGHT_OF_FIXED = 4;
	erase_if(passing, [&](const Passing &other) { return !other.spot.who || other.spot.who == who || other.until < Time::GameTime(); });
	Vec2 free = Nearest(at, size, [&](Vec2 place) {
		float all = CoveredArea(place, size) * WEIGHT_OF_FIXED;
		for(const Spot &face : Faces())
			all += face.CoveredArea(place, size) * WEIGHT_OF_FIXED;
		for(const Passing &other : passing)
			if(other.isOwn || !isOwn)
				all += other.spot.CoveredArea(place, size);
		return all;
	});
	passing.push_back({{who, free, size}, Time::GameTime() + seconds, isOwn});
	return free;
}

optional<Vec2> WinPanelPlaces::PlacePassingNear(Ref<Node> who, Vec2 at, Vec2 size, float seconds, bool isOwn)
{
	constexpr float MAX_DISTANCE = 90;
	Vec2 free = PlacePassing(who, at, size, seconds, isOwn);
	if((free - at).Length() < MAX_DISTANCE)
		return free;
	passing.pop_back();
	return nullopt;
}

bool WinPanelPlaces::IsOnHero(Vec2 at, Vec2 size)
{
	constexpr float MIN_ALPHA = 0.9f, COVERED_PART = 0.1f;
	constexpr float MAX_WIDTH = 1100;

	if(IsStageFree())
		return false;
	for(Ref<Image> part : stage->FindAll<Image>()) {
		const Node &shown = *part->node;
		const Vec2 room = shown.Size();
		if(part->adds || part->color.a < MIN_ALPHA || room.x > MAX_WIDTH)
			continue;
		const Vec3 middle = UI::canvas->ToLocal(part->node->ToWorld({(0.5f - shown.pivot.x) * room.x, (0.5f - shown.pivot.y) * room.y, 0}));
		const Spot spot{
			part->node, {middle.x, middle.y}, room * (abs(part->node->WorldScale().x) / UI::canvas->WorldScale().x) * FILLED_PART};
		if(spot.CoveredArea(at, size) > size.x * size.y * COVERED_PART)
			return true;
	}
	return false;
}

bool WinPanelPlaces::IsOvertaken(Ref<Node> who)
{
	constexpr float COVERED_PART = 0.3f;
	auto own = ranges::find(passing, who, [](const Passing &panel) { return panel.spot.who; });
	if(own == passing.end())
		return false;
	const Spot &spot = own->spot;
	auto covers = [&](const Spot &face) { return face.CoveredArea(spot.at, spot.size) > spot.size.x * spot.size.y * COVERED_PART; };
	return ranges::any_of(Bosses(), covers) || ranges::any_of(Faces(), covers) ||
		(!own->isOwn && ranges::any_of(passing, [&](const Passing &other) {
			return other.isOwn && other.spot.who && other.spot.CoveredArea(spot.at, spot.size) > 0;
		}));
}
}
