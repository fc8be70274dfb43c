#include "GameEffectFish1509.h"

#include "client/View.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/TableDimmer.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/ui/notices/NoticeQueue.h"

namespace Rivu {
void GameEffectFish1509::Begin(const FishBorn &fish) { fishId = fish.fishId; }

void GameEffectFish1509::OnCatch(const FishCaught &caught)
{
	constexpr float REELS_AFTER_SECONDS = 2;
	constexpr float ALL_SECONDS = 5;
	// Just before his reels: the table is never empty between the two.
	constexpr float BURST_AFTER_SECONDS = 1.7f;

	// The message may arrive twice.
	if(caught.fishId != fishId || IsCaught())
		return;

	reels = GoldenPig::ReelsDue{.seatId = caught.seatId, .fishPos = GameView::GetCatchPosUI(fishId, caught.seatId).value_or(Vec2{})};
	if(caught.reason != DieReason::CATCH || !GameView::GetFish(fishId))
		return Destroy(node);
	if(Game::IsOwnSeat(caught.seatId))
		ShowPigAlone();
	GameEffect::GoldBigExplode(GameView::GetFish(fishId)->view,
		{.delay = BURST_AFTER_SECONDS,
			.scale = WinPresentation::ScaleFor(caught.seatId),
			.seatId = caught.seatId,
			.offset = reels->fishPos - *GameView::GetFishPosUI(fishId)});
	ShowName(caught.seatId);
	EventCenter::Trigger("game_pig_die", {fishId});

	CallIn(&GameEffectFish1509::ReplaceWheelByReels, REELS_AFTER_SECONDS);
	Destroy(node, ALL_SECONDS);
}

// Until his reels come, the player sees the pig he has caught, and no other sums.
void GameEffectFish1509::ShowPigAlone()
{
	constexpr float GROWTH_SECONDS = 0.25f, SCALE = 1.45f;
	NoticeQueue::BlockWhileShown(node);
	ShowEntry::TakeStage(node);
	RunAction(GameView::GetFish(fishId)->view->node, ScaleTo(GROWTH_SECONDS, SCALE)->Ease(EaseType::BackOut));
}

// Below the player's pig, or at the neighbour's cannon that has caught him. It goes with the pig.
void GameEffectFish1509::ShowName(int seatId)
{
	constexpr float SHOWN_SECONDS = 3, BELOW_PIG = 238, HEIGHT_OVER_SEAT = 180, NAME_DISTANCE = 50;
	constexpr Vec2 SIZE{312, 80};
	wheel = Asset::LoadPrefab(node, "effect", "gold_goldenpig_turntable");
	if(!wheel)
		return;
	const float scale = WinPresentation::ScaleFor(seatId);
	wheel->localPos = Game::IsOwnSeat(seatId)
		? reels->fishPos - Vec2{0, BELOW_PIG}
		: WinPanelPlaces::ReserveOverSeat(wheel, SIZE * scale, Position::GetRelativeSeat(seatId), HEIGHT_OVER_SEAT);
	const Ref<Node> plate = wheel->Find("all");
	plate->localScale = {scale, scale, 1};
	WinPresentation::MakeOthersSilver(plate, seatId);
	WinPresentation::ShowWinnersName(plate, seatId, NAME_DISTANCE);
	if(Game::IsOwnSeat(seatId))
		ClearAroundPig();
	Destroy(wheel, SHOWN_SECONDS);
}

// He is alone in the water: fish and shots hide, and other players.
void GameEffectFish1509::ClearAroundPig()
{
	GameView::HideBelow(wheel, Position::SizeUI() * 2);
	wheel->Add<TableBlackout>();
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
	WinPanelPlaces::Release(wheel);
	TableStage::Leave(node);
	Raise(*reels);
}

REFLECT(GameEffectFish1509, Component)
{
	HEARS(FishCaught, OnCatch);
	HEARS(FishGone, OnFishGone);
	// The table has come anew, with all its fish.
	ON_EVENT("table_info", RemoveUnlessCaught);
}
}
