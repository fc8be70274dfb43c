#include "BossWinnings.h"

#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/tables/FishTables.h"
#include "client/ui/notices/NoticeQueue.h"

using namespace std;

namespace Rivu {
void BossSum::Show(int newFishId, int64_t coins)
{
	constexpr float COUNT_SECONDS = 0.5f;
	fishId = newFishId;
	sum->Roll(coins, COUNT_SECONDS);
	sum->Pulse(COUNT_SECONDS);
}

void BossSum::OnFrame()
{
	constexpr float DISTANCE_TO_BOSS = 150;
	// The sum keeps clear of the cannon at the upper edge.
	constexpr float CANNON_HEIGHT = 130;
	// The space that the sum leaves free at both sides.
	constexpr float SIDE_MARGIN = 170;

	optional<Vec2> at = GameView::GetFishPosUI(fishId);
	if(!at)
		return Destroy(node);

	const Vec2 half = Position::SizeUI() * 0.5f;
	const bool isRoomAbove = at->y + DISTANCE_TO_BOSS < half.y - CANNON_HEIGHT;
	const float x = clamp(at->x, SIDE_MARGIN - half.x, half.x - SIDE_MARGIN);
	const float y = at->y + (isRoomAbove ? DISTANCE_TO_BOSS : -DISTANCE_TO_BOSS);
	node->localPos = {x, y, 0};

	const bool isSeen = TableStage::IsFree() && !TableStage::IsSceneShown();
	node->Get<CanvasGroup>()->alpha = isSeen ? 1 : 0;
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
	if(fight.view)
		fight.view->Show(fishId, fight.coins);
}

void BossEscapeNotice::ShowSum(int fishResId, int64_t coins)
{
	constexpr float SHOWN_SECONDS = 3;
	message->text = Texts::Format(Config::Str("string_boss_away"), {Config::Str(Config::GetFish(fishResId)->fishName)});
	sumPanel->SetActive(coins > 0);
	sum->text = Numbers::Format(coins);
	Destroy(node, SHOWN_SECONDS);
}

REFLECT(BossSum, Component) { FIELDS(sum); }

REFLECT(BossWinnings, Component)
{
	HEARS(BulletHit, OnHit);
	HEARS(BeastPaid, OnDrop);
	HEARS(FishGone, OnFishGone);
}

REFLECT(BossEscapeNotice, Component) { FIELDS(message, sum, sumPanel); }
}
