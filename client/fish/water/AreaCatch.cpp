/*
 * Reports the end of fish that one weapon or boss caught together, and holds back what the player
 * wins by it. Catching raises an event with the coins and then lets the view remove the fish,
 * while the holding methods act for the player's own seat only.
 */
#include "AreaCatch.h"

#include "GameView.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/fish/table/DieReason.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/wallet/HeldGains.h"

namespace Rivu {
namespace {
	// Fish rewards have their own item ids for coins and diamonds.
	int BagItemId(int rewardId)
	{
		switch(rewardId) {
			case ItemId::COIN: return Money::COINS;
			case ItemId::DIAMOND: return Money::DIAMONDS;
			// Other ids are the same in the bag.
			default: return rewardId;
		}
	}
}

void AreaCatch::Catch(int fishId, int64_t coins) const
{
	Raise(FishExploded{
		.seatId = seatId,
		.bulletId = bulletId,
		.fishId = fishId,
		.coins = coins,
		.delay = delay,
		.weaponId = weaponId,
		.isRecovery = isRecovery,
		.bossId = bossId,
	});

	GameView::FishDie(fishId, DieReason::CATCH, seatId);
}

void AreaCatch::Catch(const CaughtFish &caught) const
{
	for(auto [fishId, coins] : caught.items)
		Catch(fishId, coins);
}

int AreaCatch::HoldCoins(int seatId, int64_t coins, float seconds)
{
	return Game::IsOwnSeat(seatId) && coins ? HeldGains::HoldBack(Money::COINS, coins, seconds) : 0;
}

void AreaCatch::HoldItems(int seatId, const List<Obj<MsgCommonItem>> &items)
{
	constexpr float MAX_SECONDS = 5;
	if(!Game::IsOwnSeat(seatId))
		return;
	// The id is written into the message's own item, so code that copies `evtId` has to run after
	// this.
	for(const Obj<MsgCommonItem> &item : items)
		item->evtId = HeldGains::HoldBack(BagItemId(item->itemId), item->itemCount, MAX_SECONDS);
}
}
