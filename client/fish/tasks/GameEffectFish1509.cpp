/*
 * Follows one fish from Begin until it is caught or gone. The first catch message fills `reels`,
 * and from then on a vanished fish or a new table no longer removes the node. An own catch on a
 * free stage leaps into the treasury; any other gets a burst and a name plate. Two seconds later
 * the stored seat and position are raised as the event that starts the reels, and the node goes
 * after five.
 */
#include "GameEffectFish1509.h"

#include "PigTreasury.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/PanelFader.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/wallet/Wallet.h"

namespace Rivu {
void GameEffectFish1509::Begin(const FishBorn &fish) { fishId = fish.fishId; }

void GameEffectFish1509::OnCatch(const FishCaught &caught)
{
	constexpr float REELS_AFTER_SECONDS = 2;
	constexpr float ALL_SECONDS = 5, NAMED_SECONDS = 3;
	// Just before his reels: the table is never empty between the two.
	constexpr float BURST_AFTER_SECONDS = 1.7f;

	// The message may arrive twice.
	if(caught.fishId != fishId || IsCaught())
		return;

	reels = GoldenPig::ReelsDue{.seatId = caught.seatId, .fishPos = GameView::GetCatchPosUI(fishId, caught.seatId).value_or(Vec2{})};
	// A pig that ended in another way, or whose view is gone, gets neither wheel nor reels.
	if(caught.reason != DieReason::CATCH || !GameView::GetFish(fishId))
		return Destroy(node);
	wheel = Asset::LoadPrefab(node, "effect", "gold_goldenpig_turntable");
	if(Game::IsOwnSeat(caught.seatId) && TableStage::IsFree()) {
		LeapIntoTreasury();
		TellCoins(caught);
	}
	else {
		// The burst hangs on the fish's view, so its offset is the catch position less the present
		// one: caught at (300, 200) with the fish now at (260, 190), it is (40, 10).
		GameEffect::GoldBigExplode(GameView::GetFish(fishId)->view,
			{.delay = BURST_AFTER_SECONDS,
				.scale = WinPresentation::ScaleFor(caught.seatId),
				.seatId = caught.seatId,
				.offset = reels->fishPos - *GameView::GetFishPosUI(fishId)});
		ShowName(caught.seatId);
	}
	// The wheel lasts until second 3 and so overlaps the reels, which are raised at second 2.
	Destroy(wheel, NAMED_SECONDS);
	EventCenter::Trigger("game_pig_die", {fishId});

	CallIn(&GameEffectFish1509::ReplaceWheelByReels, REELS_AFTER_SECONDS);
	Destroy(node, ALL_SECONDS);
}

// He is large there and laughs, until he steps aside for his machine.
void GameEffectFish1509::LeapIntoTreasury()
{
	constexpr float LEAP_SECONDS = 0.42f;
	NoticeQueue::BlockWhileShown(node);
	ShowEntry::TakeStage(node);
	PanelFader::HideAllFor(node);
	PigTreasury::Open(node);
	// Without the wheel the stage is still taken and the treasury open; only the leap is left out.
	if(!wheel)
		return;

	const float scale = PigTreasury::MachineScale();
	wheel->localPos = PigTreasury::Ground();
	wheel->localScale = {scale, scale, 1};
	const Ref<Node> king = wheel->Find("king");
	king->SetActive(true);
	const Ref<Node> leap = king->Find("leap");
	// The leap happens inside the scaled wheel, so the distance is divided by the scale: at scale
	// 0.5, a catch 100 units right of the ground starts at 200 and ends at zero, on the ground.
	leap->localPos = (reels->fishPos - PigTreasury::Ground()) * (1 / scale);
	RunAction(leap, MoveTo(LEAP_SECONDS, Vec2{})->Ease(EaseType::QuadIn));
}

void GameEffectFish1509::TellCoins(const FishCaught &caught)
{
	constexpr float TOLD_SECONDS = 1;
	for(const Obj<MsgCommonItem> &item : caught.items) {
		if(!wheel || item->itemId != CurrencyId::COINS)
			continue;
		const Ref<Node> sum = wheel->Find("king/sum");
		sum->SetActive(true);
		sum->FindFirst<LabelBase>()->text = "+" + Numbers::Format(item->itemCount);
		// The id is copied, since the message may be gone when the coins are released a second
		// later.
		CallIn([id = item->evtId] { Wallet::Release(id); }, TOLD_SECONDS);
	}
}

// At the cannon that has caught him. It goes with the pig.
void GameEffectFish1509::ShowName(int seatId)
{
	constexpr float HEIGHT_OVER_SEAT = 180, NAME_DISTANCE = 50;
	constexpr Vec2 SIZE_WITH_NAME{312, 180};
	if(!wheel)
		return;
	const float scale = WinPresentation::ScaleFor(seatId);
	// No fish swims below the name: it would be taken for that one's.
	wheel->localPos = WinPanelPlaces::ReserveOverSeat(wheel, SIZE_WITH_NAME * scale, Position::GetRelativeSeat(seatId), HEIGHT_OVER_SEAT);
	wheel->Find("plate")->SetActive(true);
	const Ref<Node> plate = wheel->Find("plate/all");
	plate->localScale = {scale, scale, 1};
	WinPresentation::MakeOthersSilver(plate, seatId);
	WinPresentation::ShowWinnersName(plate, seatId, NAME_DISTANCE);
}

// Shows the burst only; the node itself is removed by OnFishGone.
void GameEffectFish1509::OnFishLeft(const FishLeft &fish)
{
	constexpr float BURST_SECONDS = 2;
	const std::optional<Vec2> at = GameView::GetFishPosUI(fish.fishId);
	Ref<Node> burst = fish.fishId == fishId && at ? GameEffect::LoadOnLayer("effect", "pig_leaves") : nullptr;
	if(!burst)
		return;
	burst->localPos = *at;
	Destroy(burst, BURST_SECONDS);
}

void GameEffectFish1509::OnFishGone(const FishGone &fish)
{
	if(fish.fishId == fishId)
		RemoveUnlessCaught();
}

void GameEffectFish1509::RemoveUnlessCaught()
{
	if(!IsCaught())
		Destroy(node);
}

void GameEffectFish1509::ReplaceWheelByReels()
{
	// The name's place and the stage are given back first, so that what the event starts finds
	// them free. `reels` is set here, as only OnCatch schedules this call.
	WinPanelPlaces::Release(wheel);
	TableStage::Leave(node);
	Raise(*reels);
}

REFLECT(GameEffectFish1509, Component)
{
	HEARS(FishCaught, OnCatch);
	HEARS(FishLeft, OnFishLeft);
	HEARS(FishGone, OnFishGone);
	// The table has come anew, with all its fish.
	ON_EVENT("table_info", RemoveUnlessCaught);
}
}
