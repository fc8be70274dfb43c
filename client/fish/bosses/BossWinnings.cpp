#include "BossWinnings.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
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
	// The place of a sum that wants to be that far from the boss, clear of the buttons at both sides and of the cannons.
	Vec2 PlaceBeside(Vec2 boss, Vec2 offset, Vec2 size)
	{
		constexpr Vec2 EDGES{TableEdge::BOTH_COLUMNS_WIDTH, 130};
		const Vec2 reach = Position::SizeUI() * 0.5f - EDGES - size * 0.5f, at = boss + offset;
		return {clamp(at.x, -reach.x, reach.x), clamp(at.y, -reach.y, reach.y)};
	}
}

void BossSum::Show(int newFishId, int64_t coins)
{
	constexpr float COUNT_SECONDS = 0.5f;
	fishId = newFishId;
	sum->Roll(coins, COUNT_SECONDS);
	sum->Pulse(COUNT_SECONDS);
}

void BossSum::OnFrame()
{
	constexpr float FADE_SECONDS = 0.2f;
	optional<Vec2> boss = GameView::GetFishPosUI(fishId);
	if(!boss)
		return Destroy(node);

	Ref<CanvasGroup> group = node->Get<CanvasGroup>();
	if(!TableStage::IsFree() || TableStage::IsSceneShown()) {
		group->alpha = 0;
		return WinPanelPlaces::Release(node);
	}

	const Vec2 size = panel->WholeSize();
	const optional<Vec2> before = offset;
	ChoosePlace(*boss, size);
	// It doesn't jump from one place to the next.
	group->alpha = offset == before ? min(group->alpha + Time::StepTime() / FADE_SECONDS, 1.f) : 0;
	const Vec2 at = PlaceBeside(*boss, *offset, size);
	node->localPos = at;
	WinPanelPlaces::Follow(node, at, size);
}

void BossSum::ChoosePlace(Vec2 boss, Vec2 size)
{
	constexpr float DISTANCE_TO_BOSS = 150;
	// The sum goes elsewhere when at least this part of it gets uncovered.
	constexpr float WORTHWHILE_RATIO = 0.08f;
	const float beside = DISTANCE_TO_BOSS + size.x / 2;
	const Vec2 places[] = {{0, DISTANCE_TO_BOSS}, {0, -DISTANCE_TO_BOSS}, {copysign(beside, -boss.x), 0}, {copysign(beside, boss.x), 0}};

	auto covered = [&](Vec2 way) {
		const Vec2 at = PlaceBeside(boss, way, size);
		// At the edge it would slide over the boss.
		const float missing = (at - boss - way).Length() * size.y;
		return missing + WinPanelPlaces::CoveredAreaForOwn(at, size, node) + PassingPanels::CoveredArea(at, size, PassingPanels::OWN);
	};
	const Vec2 best = ranges::min(places, {}, covered);
	if(!offset || covered(*offset) - covered(best) > WORTHWHILE_RATIO * size.x * size.y)
		offset = best;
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
