#include "BossWinnings.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/platform/Utils.h"
#include "client/tables/FishTables.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace Rivu {
void BossSum::Show(int newFishId, int64_t coins)
{
	constexpr float COUNT_SECONDS = 0.5f;
	fishId = newFishId;
	if(Ref<FishNode> boss = GameView::GetFish(fishId))
		face->sprite = Asset::LoadSprite("atlas_thumbnail", to_string(Utils::GetFishResId(boss->fishResId())));
	sum->Roll(coins, COUNT_SECONDS);
	sum->Pulse(COUNT_SECONDS);
	// It's never seen beside a show.
	OnFrame();
}

void BossSum::OnFrame()
{
	if(isGoing)
		return;
	if(!GameView::GetFish(fishId))
		return Destroy(node);

	// A hint to the player stands there for a moment.
	Ref<NoticePlace> hints = NoticePlace::ByName(NoticePlace::OWN_CANNON);
	const bool isShown = TableStage::IsFree() && !TableStage::IsSceneShown() && !(hints && hints->notice);
	node->Get<CanvasGroup>()->alpha = isShown ? 1.f : 0.f;
	if(isShown)
		WinPanelPlaces::ReserveForOwn(node, Position::GetNodePositionUI(*panel), panel->WholeSize());
	else
		WinPanelPlaces::Release(node);
}

void BossSum::OnBossCaught(const BossCaught &caught)
{
	constexpr float FADE_SECONDS = 0.2f;
	if(caught.fishId != fishId || !Game::IsOwnSeat(caught.seatId) || node->Get<CanvasGroup>()->alpha == 0)
		return;
	isGoing = true;
	WinPanelPlaces::Release(node);
	RunAction(node, Sequence({CanvasGroupAlphaFadeTo(FADE_SECONDS, 0), RemoveSelf()}));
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

void BossWinnings::ShowSum(int fishId, const Fight &fight)
{
	// The Sea Beast has a life bar instead.
	if(TableStage::IsHuntRunning())
		return;
	if(!view || view->isGoing()) {
		view = GameEffect::LoadOnLayer<BossSum>("ui_boss_coming", "boss_sum");
		if(!view)
			return;
		GameEffect::KeepOnTop(view->node);
		TableStage::SetFight(view->node);
	}
	view->Show(fishId, fight.coins);
}

void BossEscapeNotice::ShowSum(int fishResId, int64_t coins)
{
	constexpr float SHOWN_SECONDS = 3;
	message->text = Texts::Format(Config::Str("string_boss_away"), {Config::Str(Config::GetFish(fishResId)->fishName)});
	sumPanel->SetActive(coins > 0);
	sum->text = Numbers::Format(coins);
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(BossSum, Component)
{
	FIELDS(sum, panel, face);
	HEARS(BossCaught, OnBossCaught);
}

REFLECT(BossWinnings, Component)
{
	HEARS(BulletHit, OnHit);
	HEARS(BeastPaid, OnDrop);
	HEARS(FishGone, OnFishGone);
}

REFLECT(BossEscapeNotice, Component) { FIELDS(message, sum, sumPanel); }
}
