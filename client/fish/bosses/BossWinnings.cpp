#include "BossWinnings.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/tables/FishTables.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace Rivu {
namespace {
	// The place of a sum on that side of the boss, clear of the buttons at both sides and of the cannons.
	Vec2 PlaceBeside(const TableSpot &boss, Vec2 side, Vec2 size)
	{
		constexpr Vec2 EDGES{TableEdge::BOTH_COLUMNS_WIDTH, 130};
		constexpr Vec2 GAP{10, 10};
		const Vec2 reach = Position::SizeUI() * 0.5f - EDGES - size * 0.5f;
		const Vec2 at = boss.at + side * ((boss.size + size) * 0.5f + GAP);
		return {clamp(at.x, -reach.x, reach.x), clamp(at.y, -reach.y, reach.y)};
	}
}

void BossSum::Show(int newFishId, int64_t coins)
{
	constexpr float COUNT_SECONDS = 0.5f;
	fishId = newFishId;
	sum->Roll(coins, COUNT_SECONDS);
	sum->Pulse(COUNT_SECONDS);
	// It's never seen before it has its place.
	OnFrame();
}

void BossSum::OnFrame()
{
	constexpr float FADE_SECONDS = 0.2f;
	// How fast the sum follows: beating wings and tails don't shake it.
	constexpr float FOLLOW_SPEED = 5;
	// What comes near it does not touch it.
	constexpr Vec2 MARGIN{24, 16};
	Ref<FishNode> fish = GameView::GetFish(fishId);
	if(!fish)
		return Destroy(node);

	Ref<CanvasGroup> group = node->Get<CanvasGroup>();
	if(!TableStage::IsFree() || TableStage::IsSceneShown()) {
		group->alpha = 0;
		return WinPanelPlaces::Release(node);
	}

	const Vec2 size = panel->WholeSize();
	const TableSpot boss = FocusAreas::BodyOf(*fish);
	const optional<Vec2> before = side;
	ChooseSide(boss, size);
	// It doesn't jump from one place to the next.
	group->alpha = side == before ? min(group->alpha + Time::StepTime() / FADE_SECONDS, 1.f) : 0;
	const Vec2 last = node->localPos.Flat();
	const Vec2 beside = PlaceBeside(boss, *side, size);
	const Vec2 at = side == before ? last + (beside - last) * min(Time::StepTime() * FOLLOW_SPEED, 1.f) : beside;
	node->localPos = at;
	WinPanelPlaces::Follow(node, at, size + MARGIN);
}

void BossSum::ChooseSide(const TableSpot &boss, Vec2 size)
{
	// The sum keeps its side until this part of it covers the boss or other sums, and only leaves for one that is better by as much.
	constexpr float MAX_COVERED_RATIO = 0.2f, WEIGHT_OF_FISH = 0.5f;
	const float maxCovered = MAX_COVERED_RATIO * size.x * size.y;
	const float inward = copysign(1.f, -boss.at.x);

	const SharedList<Ref<LabelBase>> numbers = boss.owner->FindAll<LabelBase>();
	auto covered = [&](Vec2 way) {
		const Vec2 at = PlaceBeside(boss, way, size);
		float area = boss.CoveredArea(at, size) + WinPanelPlaces::CoveredOwnArea(at, size, node);
		// Two numbers side by side would look like one sum.
		for(Ref<LabelBase> number : numbers)
			area += TableSpot{.at = Position::GetNodePositionUI(*number->node), .size = size * 2}.CoveredArea(at, size);
		area += FocusAreas::CoveredGreatFishArea(at, size) * WEIGHT_OF_FISH;
		for(const TableSpot &other : FocusAreas::Bosses())
			area += other.owner == boss.owner ? 0 : other.CoveredArea(at, size);
		return area;
	};
	if(side && covered(*side) <= maxCovered)
		return;

	// What passes is gone soon, such as a neighbour's bombs: it only counts for a new side.
	auto coveredNow = [&](Vec2 way) {
		const Vec2 at = PlaceBeside(boss, way, size);
		return covered(way) + WinPanelPlaces::CoveredAreaForOwn(at, size, node) + PassingPanels::CoveredArea(at, size, PassingPanels::OWN);
	};
	const Vec2 best = ranges::min({Vec2{0, 1}, Vec2{0, -1}, Vec2{inward, 0}, Vec2{-inward, 0}}, {}, coveredNow);
	if(!side || covered(*side) - covered(best) > maxCovered)
		side = best;
}

void BossWinnings::OnHit(const BulletHit &hit)
{
	if(Game::IsOwnSeat(hit.seatId))
		++fights[hit.fishId].hits;
}

void BossWinnings::OnDrop(const BeastPaid &fallen)
{
	if(!Game::IsOwnSeat(fallen.seatId))
		return;
	Fight &fight = fights[fallen.fishId];
	for(const Obj<MsgCommonItem> &item : fallen.items) {
		if(item->itemId == CurrencyId::COINS)
			fight.coins += item->itemCount;
	}
	ShowSum(fallen.fishId, fight);
}

void BossWinnings::OnFishGone(const FishGone &boss)
{
	constexpr int MIN_HITS = 10;
	constexpr float WITHIN_SECONDS = 30;

	auto fight = fights.extract(boss.fishId);
	const bool hasLeft = boss.reason == DieReason::EXIT || boss.reason == DieReason::Run;
	if(!fight || fight.mapped().hits < MIN_HITS || !hasLeft)
		return;

	const int kind = boss.fishResId;
	// The Sea Beast has a ribbon of its own.
	if(kind == FishKind::SEA_BEAST || !Config::IsBoss(kind))
		return;

	auto showFarewell = [kind, coins = fight.mapped().coins](Ref<Node> parent) -> Ref<Node> {
		Ref<BossEscapeNotice> farewell = Asset::LoadPrefab<BossEscapeNotice>(parent, "ui_boss_coming", "boss_gone");
		if(!farewell)
			return nullptr;
		farewell->ShowSum(kind, coins);
		return farewell->node;
	};
	NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::RESULT, WITHIN_SECONDS, showFarewell);
}

void BossWinnings::ShowSum(int fishId, Fight &fight)
{
	// The Sea Beast has a life bar instead.
	if(TableStage::IsHuntRunning())
		return;
	if(!fight.view)
		fight.view = GameEffect::LoadOnLayer<BossSum>("ui_boss_coming", "boss_sum");
	if(fight.view) {
		GameEffect::KeepOnTop(fight.view->node);
		fight.view->Show(fishId, fight.coins);
	}
}

void BossEscapeNotice::ShowSum(int fishResId, int64_t coins)
{
	constexpr float SHOWN_SECONDS = 3;
	message->text = Texts::Format(Config::Str("string_boss_away"), {Config::Str(Config::GetFish(fishResId)->fishName)});
	sumPanel->SetActive(coins > 0);
	sum->text = Numbers::Format(coins);
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(BossSum, Component) { FIELDS(sum, panel); }

REFLECT(BossWinnings, Component)
{
	HEARS(BulletHit, OnHit);
	HEARS(BeastPaid, OnDrop);
	HEARS(FishGone, OnFishGone);
}

REFLECT(BossEscapeNotice, Component) { FIELDS(message, sum, sumPanel); }
}
