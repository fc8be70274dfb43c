/*
 * Announces each fish of an area catch with its coins, then lets it die on the table.
 */
#include "AreaCatch.h"

#include "GameView.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/TableEvents.h"

namespace Rivu {
void AreaCatch::Catch(int fishId, int64_t coins) const
{
	// Raised before FishDie, so that listeners hear of the catch first. With a bossId, isRecovery
	// is false.
	Raise(FishExploded{
		.seatId = seatId,
		.bulletId = bulletId,
		.fishId = fishId,
		.coins = coins,
		.delay = delay,
		.weaponId = weaponId,
		.isRecovery = !bossId,
		.bossId = bossId,
	});

	GameView::FishDie(fishId, DieReason::CATCH, seatId);
}

void AreaCatch::Catch(const CatchWins &caught) const
{
	for(auto [fishId, coins] : caught.coinsByFishId)
		Catch(fishId, coins);
}
}
