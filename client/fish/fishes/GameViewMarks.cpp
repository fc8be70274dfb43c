// The marks on fish, also on those that come later: a part of GameView.
#include "GameView.h"

#include "client/core/EventCenter.h"
#include "client/fish/table/Wing.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
void GameView::SetFishLockMark(int fishId)
{
	constexpr bool SHRINKS_ONTO_FISH = true;
	if(!inst)
		return;
	EventCenter::Trigger("set_lock_mark", {fishId});
	inst->showLockMark = false;
	if(Ref<FishNode> fish = GetFish(fishId))
		fish->SetMark(FishAnchor::LOCK, SHRINKS_ONTO_FISH);
}

void GameView::MarkChoices(int goneFishId)
{
	constexpr int NO_TARGET = 0;
	if(!inst)
		return;
	EventCenter::Trigger("set_lock_mark", {NO_TARGET});
	// Wings choose in a moment: marks that come and go until then would cross the new target's.
	if(Wing::autoLock())
		return;
	inst->showLockMark = true;
	for(auto &[id, fish] : inst->fishes) {
		if(!Config::IsSmallFish(fish->fishResId()) && id != goneFishId)
			fish->SetMark(FishAnchor::LOCK);
	}
}

void GameView::ClearFishLockMark()
{
	if(!inst)
		return;
	inst->showLockMark = false;
	for(auto &[id, fish] : inst->fishes)
		fish->ClearMark(FishAnchor::LOCK);
}

void GameView::SetMarks(FishAnchor::Mark mark, set<int> GameView::*shown, set<int> fishResIds)
{
	if(!inst)
		return;
	for(auto &[id, fish] : inst->fishes) {
		if(fishResIds.contains(fish->fishResId()))
			fish->SetMark(mark);
		else
			fish->ClearMark(mark);
	}
	(*inst).*shown = std::move(fishResIds);
}
}
