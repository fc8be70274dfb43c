#include "WinPanelPlaces.h"

#include "FocusAreas.h"
#include "PassingPanels.h"
#include "PlacesOverSeat.h"
#include "TableStage.h"
#include "client/View.h"
#include "client/fish/fishes/FishNode.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/ui/tips/NoticePlace.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
namespace {
	// How much of a panel can be seen. The picture gives way before the sum.
	enum class Visible { NOTHING, SUM, ALL };

	// The node that moves when a panel steps aside, and the state of this movement. Panels that never step aside have none.
	struct Aside {
		Ref<Node> moved = nullptr, picture = nullptr;
		// The distance of the sum from the panel's middle.
		Vec2 sumOffset = {};
		Vec3 scale = {};
		Visible visible = Visible::ALL;
		// The panel lies small on the balance, and hides during another boss's scene.
		bool isOnBalance = false;
		// One of the player's own panels has made way for a boss, or for another great fish. It does each only once.
		bool hasLeftBoss = false, hasLeftFish = false;
		// When the panel has moved last.
		double moveTime = Time::NEVER;
		// When a boss has last been near another player's panel, at this place.
		double bossTime = Time::NEVER;
		// When nothing of the panel could be seen any more.
		double hideTime = Time::NEVER;
	};

	// The home of a panel over a seat.
	struct SeatHome {
		Position::RelativeSeat relativeSeat;
		// The distance from the edge of the screen.
		float inward;
	};

	struct ReservedPanel {
		Ref<Node> owner;
		Vec2 at, size;
		// Panels elsewhere have none, and never step aside.
		optional<SeatHome> home = nullopt;
		Aside aside = {};
		// For the player's great wins: when he has read the sum.
		optional<double> readTime = nullopt;
		// A greater win has come, and this one goes as soon as it has been read.
		bool isLeaving = false;
		// One of the player's own sums, at its fixed place.
		bool isOwnSum = false;

		bool IsOverOwnSeat() const { return home && home->relativeSeat == Position::GetOwnRelativeSeat(); }
		bool IsOwn() const { return isOwnSum || IsOverOwnSeat(); }
		// Medals stay for minutes.
		bool IsMedal() const { return size.x <= 60; }

		// What can be seen of it: on a balance, only the sum.
		TableSpot Seen() const
		{
			constexpr float SUM_HEIGHT_RATIO = 0.4f;
			if(!aside.isOnBalance)
				return {.at = at, .size = size};
			return {.at = at + aside.sumOffset, .size = Vec2{size.x, size.y * SUM_HEIGHT_RATIO} * WinPanelPlaces::ON_BALANCE_SCALE};
		}

		float CoveredArea(Vec2 other, Vec2 otherSize) const { return Seen().CoveredArea(other, otherSize); }
	};

	vector<ReservedPanel> reserved;

	ReservedPanel *PanelOf(Ref<Node> owner)
	{
		auto panel = ranges::find(reserved, owner, &ReservedPanel::owner);
		return panel == reserved.end() ? nullptr : &*panel;
	}

	// The area that a panel would cover of the stage while it is taken, and of the panel of the show on it.
	float CoveredStageArea(Vec2 at, Vec2 size, Ref<Node> owner)
	{
		const TableSpot stage{.at = {0, 85}, .size = {470, 360}};
		if(TableStage::IsFree() || TableStage::IsOnStage(owner))
			return 0;
		const ReservedPanel *panelOfShow = PanelOf(TableStage::CurrentShow());
		return stage.CoveredArea(at, size) + (panelOfShow ? panelOfShow->CoveredArea(at, size) : 0);
	}

	// The area that a panel would cover of bosses, the stage and the panel of the show on it.
	float CoveredShowArea(Vec2 at, Vec2 size, Ref<Node> owner)
	{
		return CoveredStageArea(at, size, owner) + FocusAreas::CoveredBossArea(at, size);
	}

	// The area that a panel would cover of bosses, great catches, the stage, other panels, and passing ones. The player's own sums count
	// most.
	float CoveredTotalArea(Vec2 at, Vec2 size, Ref<Node> owner)
	{
		constexpr float WEIGHT_OF_OWN = 3;
		const float own = WinPanelPlaces::CoveredOwnArea(at, size, owner) + PassingPanels::CoveredArea(at, size, PassingPanels::OWN);
		return WEIGHT_OF_OWN * own + WinPanelPlaces::CoveredArea(at, size, owner) + PassingPanels::CoveredArea(at, size) +
			FocusAreas::CoveredCatchArea(at, size);
	}

	// The area that a panel would cover of those others for which this is true.
	template <class F> float CoveredPanelArea(Vec2 at, Vec2 size, Ref<Node> owner, F counts)
	{
		float covered = 0;
		for(const ReservedPanel &panel : reserved) {
			if(panel.owner && panel.owner != owner && invoke(counts, panel))
				covered += panel.CoveredArea(at, size);
		}
		return covered;
	}

	void MovePanelTo(ReservedPanel &panel, Vec2 at, float scale, float seconds)
	{
		const Aside &aside = panel.aside;
		const float scaleInParent = UI::canvas()->WorldScale().x / aside.moved->Parent()->WorldScale().x;
		const Vec2 offset = (at - exchange(panel.at, at)) * scaleInParent;
		RunAction(aside.moved, MoveBy(seconds, offset)->Ease(EaseType::CubicOut));
		if(aside.picture)
			RunAction(aside.moved, ScaleTo(seconds, aside.scale.x * scale, aside.scale.y * scale, 1));
	}

	// Moves the panel to the balance's inner corner, beside both columns of buttons.
	void MoveToBalance(ReservedPanel &panel, float seconds)
	{
		// Over the player's own balance the coins are counted that have just arrived.
		constexpr Vec2 CORNER_OFFSET{112, 72}, OWN_CORNER_OFFSET{112, 94};
		if(panel.aside.isOnBalance)
			return;
		panel.aside.isOnBalance = true;
		const Vec2 balance = Position::GetPropertyPositionUI(panel.home->relativeSeat);
		const float inwardX = balance.x < 0 ? 1.f : -1.f;
		const float inwardY = Position::Inward(panel.home->relativeSeat).y;
		const Vec2 toCorner = (panel.IsOwn() ? OWN_CORNER_OFFSET : CORNER_OFFSET) * Vec2{inwardX, inwardY};
		MovePanelTo(panel, balance + toCorner - panel.aside.sumOffset, WinPanelPlaces::ON_BALANCE_SCALE, seconds);
	}

	// While the stage is taken, an own panel with a picture keeps only its sum.
	bool BelongsOnBalance(const ReservedPanel &panel) { return panel.aside.picture && panel.IsOverOwnSeat() && !TableStage::IsFree(); }

	// Whether a window that the player has opened would hide part of the panel, or what a weapon does beside its plate.
	bool IsBelowWindow(const ReservedPanel &panel)
	{
		Ref<Node> effects = FindByTag("EffectRoot");
		auto hidesPanel = [&](const ReservedPanel &other) { return IsPartOf(other.owner, panel.owner) || !IsPartOf(other.owner, effects); };
		return CoveredPanelArea(panel.at, panel.size, panel.owner, hidesPanel) > 0;
	}

	// The player's own panels make way for his own show on the stage, and only once. They also make way for what would hide them: what a
	// weapon does beside its plate, and the windows that he opens. Others' hide while a boss passes, and only move when nobody sees it, or
	// out of the way of his sums.
	bool MakesWay(const ReservedPanel &panel)
	{
		constexpr double REST_SECONDS = 4;
		const Aside &aside = panel.aside;
		if(aside.isOnBalance)
			return true;
		if(IsBelowWindow(panel))
			return true;
		if(panel.IsOverOwnSeat())
			return aside.moveTime == Time::NEVER && CoveredStageArea(panel.at, panel.size, panel.owner) > 0;
		if(WinPanelPlaces::CoveredOwnArea(panel.at, panel.size, panel.owner) > 0)
			return true;
		return aside.visible == Visible::NOTHING && Time::GameTime() > aside.moveTime + REST_SECONDS;
	}

	// Moves the panel to the place over its seat that covers least, and from the balance back there.
	void MoveOverSeat(ReservedPanel &panel, float seconds)
	{
		constexpr Vec2 PANEL_MARGIN{40, 40};
		// A panel moves if at least this part of it gets uncovered.
		constexpr float WORTHWHILE_RATIO = 0.05f;
		// It also moves to a free place that is nearer to its home by this distance.
		constexpr float WORTHWHILE_DISTANCE = 60;
		if(!MakesWay(panel))
			return;

		const vector<Vec2> places = PlacesOverSeat(panel.size, panel.home->relativeSeat, panel.home->inward);
		// Others' panels leave great fish to the player's shots, too.
		constexpr float WEIGHT_OF_FISH = 0.5f;
		auto coveredBy = [&](Vec2 point, Vec2 size) {
			const float fish = panel.IsOwn() ? 0 : FocusAreas::CoveredGreatFishArea(point, size);
			return CoveredTotalArea(point, size, panel.owner) + WEIGHT_OF_FISH * fish;
		};
		auto covered = [&](Vec2 point) { return coveredBy(point, panel.size + PANEL_MARGIN); };
		// So much more may be covered for each unit that brings the panel nearer to its seat.
		constexpr float WEIGHT_OF_DISTANCE = 10;
		const Vec2 at = *ranges::min_element(places, {},
			[&](Vec2 point) { return covered(point) + WEIGHT_OF_DISTANCE * (point - places[0]).Length(); });
		const float uncovers = coveredBy(panel.at, panel.size) - covered(at);
		const float comesNearer = (panel.at - places[0]).Length() - (at - places[0]).Length();

		const bool isWorthwhile = uncovers > panel.size.x * panel.size.y * WORTHWHILE_RATIO ||
			(covered(at) == 0 && comesNearer >= WORTHWHILE_DISTANCE);
		if(!panel.aside.isOnBalance && !isWorthwhile)
			return;
		panel.aside.isOnBalance = false;
		panel.aside.moveTime = Time::GameTime();
		panel.aside.bossTime = Time::NEVER;
		MovePanelTo(panel, at, 1, seconds);
	}

	// The area that one of the player's own panels would cover of great fish that swim, and of a boss who makes his entrance.
	float CoveredFishArea(Vec2 at, Vec2 size, Ref<Node> owner)
	{
		float covered = FocusAreas::CoveredGreatFishArea(at, size);
		if(TableStage::IsSceneShown()) {
			for(const TableSpot &picture : FocusAreas::PicturesInShows())
				covered += IsPartOf(picture.owner, owner) ? 0 : picture.CoveredArea(at, size);
		}
		return covered;
	}

	// Moves one of the player's own panels off a great fish, if it covers much of it, and clearly less elsewhere.
	void MoveOffFish(ReservedPanel &panel, float seconds)
	{
		constexpr Vec2 PANEL_MARGIN{40, 40};
		constexpr float MUCH_RATIO = 0.2f, LESS_RATIO = 0.35f;
		constexpr float SEARCH_STEP = 20, MAX_UPWARD = 180;
		const float covers = CoveredFishArea(panel.at, panel.size, panel.owner);
		bool &hasLeft = FocusAreas::CoveredBossArea(panel.at, panel.size) > 0 ? panel.aside.hasLeftBoss : panel.aside.hasLeftFish;
		if(hasLeft || !TableStage::IsFree() || covers < panel.size.x * panel.size.y * MUCH_RATIO)
			return;

		vector<Vec2> places = PlacesOverSeat(panel.size, panel.home->relativeSeat, panel.home->inward);
		// A wide screen has room between them and the sums over the balance.
		const float outermost = max(Position::SizeUI().x * 0.5f - TableEdge::GAINS_WIDTH - panel.size.x * 0.5f, abs(places[0].x));
		const Vec2 beside{copysign(outermost, places[0].x), places[0].y};
		for(float up = 0; up <= MAX_UPWARD; up += SEARCH_STEP)
			places.push_back(beside + Position::Inward(panel.home->relativeSeat) * up);

		const Vec2 at = *ranges::min_element(places, {}, [&](Vec2 point) {
			const Vec2 size = panel.size + PANEL_MARGIN;
			return CoveredFishArea(point, size, panel.owner) + CoveredTotalArea(point, size, panel.owner);
		});
		if(CoveredFishArea(at, panel.size, panel.owner) > covers * LESS_RATIO)
			return;
		hasLeft = true;
		MovePanelTo(panel, at, 1, seconds);
	}

	// Whether a later win of the same player stands over the seat.
	bool IsReplaced(const ReservedPanel &panel)
	{
		return ranges::any_of(&panel + 1, reserved.data() + reserved.size(), [&](const ReservedPanel &later) {
			return later.owner && later.home && panel.home && later.home->relativeSeat == panel.home->relativeSeat;
		});
	}

	void Show(Aside &aside, Visible visible, float fadeSeconds)
	{
		const Visible before = exchange(aside.visible, visible);
		if(visible == Visible::NOTHING && before != visible)
			aside.hideTime = Time::GameTime();
		for(auto [part, needed] : {pair{aside.moved, Visible::SUM}, {aside.picture, Visible::ALL}}) {
			const bool isShown = visible >= needed;
			if(!part || isShown == (before >= needed))
				continue;
			const float alpha = isShown ? 1.f : 0.f;
			Ref<CanvasGroup> group = part->GetOrAdd<CanvasGroup>();
			if(fadeSeconds)
				RunAction(part, CanvasGroupAlphaFadeTo(fadeSeconds, alpha));
			else
				group->alpha = alpha;
		}
	}

	// While the stage is taken, others' panels are hidden, and an own one with a picture keeps only its sum.
	void HideIfCovered(ReservedPanel &panel, float fadeSeconds)
	{
		constexpr float MAX_COVERED_RATIO = 0.4f, MAX_OWN_RATIO = 0.03f;
		// Others' panels lie behind bosses, and fade out before their letters are cut off.
		constexpr Vec2 OTHERS_MARGIN{60, 24};
		constexpr double FADED_AHEAD_SECONDS = 0.6;
		// They come back when he has gone, and not between two blows of his weapon.
		constexpr double CALM_SECONDS = 4;
		if(panel.isLeaving)
			return;
		const float area = panel.size.x * panel.size.y;
		const bool isOthers = !panel.IsOverOwnSeat();
		const bool isCovered = CoveredStageArea(panel.at, panel.size, panel.owner) > area * MAX_COVERED_RATIO;
		const bool isStageTaken = !TableStage::IsFree();
		const bool hasPicture = bool(panel.aside.picture);

		// The player's own panels stay before a boss.
		auto makesRoom = [&] {
			const TableSpot seen = panel.Seen();
			if(FocusAreas::CoveredBossWay(seen.at, seen.size + OTHERS_MARGIN, FADED_AHEAD_SECONDS) > 0)
				panel.aside.bossTime = Time::GameTime();
			// A crab that is about to burst, of another player.
			auto isCrab = [](const ReservedPanel &other) { return !other.home && other.owner->Get<FishNode>(); };
			return isStageTaken || TableStage::IsSceneShown() || TableStage::IsNeighboursBossTold() || IsReplaced(panel) ||
				IsBelowWindow(panel) || Time::GameTime() < panel.aside.bossTime + CALM_SECONDS ||
				CoveredPanelArea(seen.at, seen.size, panel.owner, isCrab) > 0 ||
				WinPanelPlaces::CoveredOwnArea(panel.at, panel.size, panel.owner) > area * MAX_OWN_RATIO;
		};
		if(isOthers && makesRoom())
			Show(panel.aside, Visible::NOTHING, fadeSeconds);
		else if(isCovered || (isStageTaken && hasPicture))
			Show(panel.aside, hasPicture ? Visible::SUM : Visible::NOTHING, fadeSeconds);
		else
			Show(panel.aside, Visible::ALL, fadeSeconds);
	}
}

Vec2 WinPanelPlaces::Reserve(Ref<Node> owner, Vec2 size, const vector<Vec2> &places, Vec2 margin, float weightOfFish)
{
	const ReservedPanel *current = PanelOf(owner);
	if(current && current->size == size && ranges::find(places, current->at) != places.end())
		return current->at;

	erase_if(reserved, [&](const ReservedPanel &panel) { return !panel.owner || panel.owner == owner; });
	// Great fish swim on: they only count for who comes, not for who would have to move.
	auto covered = [&](Vec2 point) {
		return CoveredTotalArea(point, size + margin, owner) + weightOfFish * FocusAreas::CoveredGreatFishArea(point, size);
	};
	const Vec2 at = *ranges::min_element(places, {}, covered);
	reserved.push_back({.owner = owner, .at = at, .size = size});
	return at;
}

Vec2 WinPanelPlaces::ReserveOverSeat(Ref<Node> owner, Vec2 size, Position::RelativeSeat relativeSeat, float inward)
{
	// The player's own panels stay when a boss comes a little nearer, and a name between two others belongs to one of them.
	constexpr Vec2 MARGIN{40, 40};
	// The player's prize stays at his cannon: the fish that brings it is still there, and drifts away from it.
	const float weightOfFish = relativeSeat == Position::GetOwnRelativeSeat() ? 0.f : 1.f;
	const ReservedPanel *before = PanelOf(owner);
	const Aside aside = before ? before->aside : Aside{};
	const Vec2 at = Reserve(owner, size, PlacesOverSeat(size, relativeSeat, inward), MARGIN, weightOfFish);
	ReservedPanel &panel = *PanelOf(owner);
	panel.home = SeatHome{relativeSeat, inward};
	// A neighbour's panel goes on making way at its new place.
	if(!panel.IsOverOwnSeat())
		panel.aside = aside;
	return at;
}

void WinPanelPlaces::ReserveForOwn(Ref<Node> owner, Vec2 at, Vec2 size)
{
	Release(owner);
	reserved.push_back({.owner = owner, .at = at, .size = size, .isOwnSum = true});
}

void WinPanelPlaces::Release(Ref<Node> owner)
{
	erase_if(reserved, [&](const ReservedPanel &panel) { return panel.owner == owner; });
}

void WinPanelPlaces::LetStepAside(Ref<Node> owner, Ref<Node> moved, Ref<Node> picture, Vec2 sumOffset)
{
	constexpr float FADE_SECONDS = 0.2f;
	ReservedPanel *panel = PanelOf(owner);
	// Others make way for the show on the stage.
	if(!panel || !panel->home || TableStage::IsOnStage(owner))
		return;

	Aside &aside = panel->aside;
	Show(aside, Visible::ALL, 0);
	if(aside.moved != moved)
		aside.scale = moved->localScale;
	aside.moved = moved;
	aside.picture = picture;
	aside.sumOffset = sumOffset;

	if(BelongsOnBalance(*panel))
		MoveToBalance(*panel, 0);
	HideIfCovered(*panel, 0);
	for(ReservedPanel &other : reserved) {
		if(other.aside.moved && !other.IsOverOwnSeat() && IsReplaced(other))
			HideIfCovered(other, FADE_SECONDS);
	}
}

void WinPanelPlaces::MoveAside()
{
	constexpr float MOVE_SECONDS = 0.4f;
	for(ReservedPanel &panel : reserved) {
		if(!panel.owner || !panel.aside.moved)
			continue;
		if(BelongsOnBalance(panel))
			MoveToBalance(panel, MOVE_SECONDS);
		else {
			MoveOverSeat(panel, MOVE_SECONDS);
			if(panel.IsOverOwnSeat())
				MoveOffFish(panel, MOVE_SECONDS);
		}
		HideIfCovered(panel, MOVE_SECONDS);
	}
}

bool WinPanelPlaces::HasMadeRoom(Ref<Node> owner)
{
	// Until then it may have found another place.
	constexpr double SEARCH_SECONDS = 0.4;
	const ReservedPanel *panel = PanelOf(owner);
	return panel && panel->aside.visible == Visible::NOTHING && Time::GameTime() > panel->aside.hideTime + SEARCH_SECONDS &&
		!panel->IsOwn() && !TableStage::IsTaken();
}

set<Position::RelativeSeat> WinPanelPlaces::NeighboursShown()
{
	set<Position::RelativeSeat> seats;
	for(const ReservedPanel &panel : reserved) {
		if(panel.owner && panel.home && !panel.IsOverOwnSeat())
			seats.insert(panel.home->relativeSeat);
	}
	return seats;
}

void WinPanelPlaces::MarkWin(Ref<Node> owner)
{
	constexpr double READING_SECONDS = 2;
	if(ReservedPanel *panel = PanelOf(owner))
		panel->readTime = Time::GameTime() + READING_SECONDS;
}

void WinPanelPlaces::ClearAway()
{
	constexpr float FADE_SECONDS = 0.25f;
	PassingPanels::OutdateAll();
	// No sum goes while it counts.
	EventCenter::Trigger("win_panels_clear");
	for(ReservedPanel &panel : reserved) {
		if(!panel.owner || !panel.readTime || !panel.aside.moved || exchange(panel.isLeaving, true))
			continue;
		panel.aside.moved->GetOrAdd<CanvasGroup>();
		const float secondsToRead = max(float(*panel.readTime - Time::GameTime()), 0.f);
		auto release = CallFunc(panel.owner.Get(), [owner = panel.owner] { Release(owner); });
		RunAction(panel.aside.moved, Sequence({DelayTime(secondsToRead), release, CanvasGroupAlphaFadeTo(FADE_SECONDS, 0)}));
	}
	for(const char *name : {NoticePlace::TEXT, NoticePlace::GOAL}) {
		if(Ref<NoticePlace> tip = NoticePlace::ByName(name))
			tip->Clear();
	}
}

void WinPanelPlaces::ClearAwayFor(Ref<Node> show)
{
	constexpr float EVERY_SECONDS = 0.25f;
	constexpr int REPETITIONS = 7;
	auto clearAway = CallFunc(show.Get(), [] { ClearAway(); });
	RunAction(show, GAction::Repeat(Sequence({clearAway, DelayTime(EVERY_SECONDS)}), REPETITIONS));
}

vector<TableSpot> WinPanelPlaces::Shown()
{
	// A crab keeps the place of its burst free, but stands in open water until then.
	auto isBurst = [](const ReservedPanel &panel) { return !panel.home && panel.owner->FindAbove<FishNode>(); };
	vector<TableSpot> shown;
	for(const ReservedPanel &panel : reserved) {
		if(panel.owner && panel.owner->IsLive() && !panel.IsMedal() && panel.aside.visible != Visible::NOTHING && !isBurst(panel))
			shown.push_back(panel.Seen());
	}
	return shown;
}

bool WinPanelPlaces::IsFree(Vec2 at, Vec2 size)
{
	return ranges::none_of(reserved,
		[&](const ReservedPanel &panel) { return panel.owner && !panel.IsMedal() && panel.CoveredArea(at, size) > 0; });
}

float WinPanelPlaces::CoveredArea(Vec2 at, Vec2 size, Ref<Node> owner)
{
	auto isShown = [](const ReservedPanel &panel) { return !TableStage::IsOnStage(panel.owner); };
	return CoveredShowArea(at, size, owner) + CoveredPanelArea(at, size, owner, isShown);
}

float WinPanelPlaces::CoveredOwnArea(Vec2 at, Vec2 size, Ref<Node> owner)
{
	return CoveredPanelArea(at, size, owner, &ReservedPanel::IsOwn);
}
}
