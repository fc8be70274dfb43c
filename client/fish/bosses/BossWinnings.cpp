/*
 * Keeps an account of the player's own hits and coins for each fish, filled by events during the
 * fight. When a fish is gone its account is closed whatever the reason, and a farewell with the
 * sum is queued only if a boss left after enough hits.
 */
#include "BossWinnings.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/tables/FishTables.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace Rivu {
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
	// Coins may come in several items, which are added up; other items do not count.
	for(const Obj<MsgCommonItem> &item : fallen.items) {
		if(item->itemId == CurrencyId::COINS)
			fight.coins += item->itemCount;
	}
	// The Sea Beast has a life bar instead.
	Ref<FishNode> boss = GameView::GetFish(fallen.fishId);
	if(boss && !TableStage::IsHuntRunning())
		TableStage::SetFight(boss->node);
}

void BossWinnings::OnFishGone(const FishGone &boss)
{
	constexpr int MIN_HITS = 10;
	constexpr float WITHIN_SECONDS = 30;

	// Taking the entry out also for caught fish keeps the map small and lets a reused id begin at
	// zero.
	auto fight = fights.extract(boss.fishId);
	const bool hasLeft = boss.reason == DieReason::EXIT || boss.reason == DieReason::Run;
	if(!fight || fight.mapped().hits < MIN_HITS || !hasLeft)
		return;

	const int kind = boss.fishResId;
	// The Sea Beast has a ribbon of its own.
	if(kind == FishKind::SEA_BEAST || !Config::IsBoss(kind))
		return;

	// Copies the kind and the coins, because the entry is gone by the time the queue calls this.
	auto showFarewell = [kind, coins = fight.mapped().coins](Ref<Node> parent) -> Ref<Node> {
		Ref<BossEscapeNotice> farewell = Asset::LoadPrefab<BossEscapeNotice>(parent, "ui_boss_coming", "boss_gone");
		if(!farewell)
			return nullptr;
		farewell->ShowSum(kind, coins);
		return farewell->node;
	};
	NoticeQueue::Add(NoticePlace::RIBBON, NoticeQueue::RESULT, WITHIN_SECONDS, showFarewell);
}

void BossEscapeNotice::ShowSum(int fishResId, int64_t coins)
{
	constexpr float SHOWN_SECONDS = 3;
	message->text = Texts::Format(Config::Str("string_boss_away"), {Config::Str(Config::GetFish(fishResId)->fishName)});
	// Without winnings only the message is shown.
	sumPanel->SetActive(coins > 0);
	sum->text = Numbers::Format(coins);
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(BossWinnings, Component)
{
	HEARS(BulletHit, OnHit);
	HEARS(BeastPaid, OnDrop);
	HEARS(FishGone, OnFishGone);
}

REFLECT(BossEscapeNotice, Component) { FIELDS(message, sum, sumPanel); }
}
