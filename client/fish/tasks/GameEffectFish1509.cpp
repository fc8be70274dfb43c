#include "GameEffectFish1509.h"

#include "client/View.h"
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
	constexpr float WHEEL_SECONDS = 3;
	constexpr float REELS_AFTER_SECONDS = 2;
	constexpr float ALL_SECONDS = 5;
	constexpr float HEIGHT_OVER_SEAT = 215;
	constexpr Vec2 WHEEL_SIZE{200, 200};

	// The message may arrive twice.
	if(caught.fishId != fishId || IsCaught())
		return;

	reels = GoldenPig::ReelsDue{.seatId = caught.seatId, .fishPos = GameView::GetFishPosUI(fishId).value_or(Vec2{})};
	if(caught.reason != DieReason::CATCH || !GameView::GetFish(fishId))
		return Destroy(node);
	if(Game::IsOwnSeat(caught.seatId))
		ShowPigAlone();
	EventCenter::Trigger("game_pig_die", {fishId});

	wheel = Asset::LoadPrefab(node, "effect", "gold_goldenpig_turntable");
	if(wheel) {
		const float scale = WinPresentation::ScaleFor(caught.seatId);
		const Position::RelativeSeat seat = Position::GetRelativeSeat(caught.seatId);
		wheel->localPos = WinPanelPlaces::ReserveOverSeat(wheel, WHEEL_SIZE * scale, seat, HEIGHT_OVER_SEAT);
		wheel->Find("all")->localScale = {scale, scale, 1};
		Destroy(wheel, WHEEL_SECONDS);
	}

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
