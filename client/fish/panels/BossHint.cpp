#include "BossHint.h"

#include "TableHints.h"
#include "client/core/FishKind.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/tables/FishTables.h"

namespace Rivu {
void BossHint::OnStart() { NoticeQueue::BlockWhileBusy(node, &GameView::IsBossInScreen, NoticeQueue::NEWS); }

void BossHint::OnFishInScreen(const FishEntered &entered)
{
	// The Sea Beast gets no hint: it is worn down, and falls to no single shot.
	if(entered.fishResId != FishKind::SEA_BEAST && Config::IsBoss(entered.fishResId))
		TableHints::ShowOnce("tips_boss", [] { return GameView::IsBossInScreen() && !TableStage::IsFightRunning(); }, NoticeQueue::ARRIVAL);
}

REFLECT(BossHint, Component) { HEARS(FishEntered, OnFishInScreen); }
}
