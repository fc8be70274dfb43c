/*
 * Reads a boss's catch from JSON and finds the coins among its items.
 */
#include "BossMessages.h"

#include "client/core/ItemId.h"

namespace Rivu {
int64_t CatchBoss::Coins() const
{
	// The first entry of coins counts; without one the sum is 0.
	for(const Obj<MsgCommonItem> &item : items) {
		if(item->itemId == CurrencyId::COINS)
			return item->itemCount;
	}
	return 0;
}

void CatchBoss::Read(const Json &in)
{
	READ(in, seatId, fId, rounds, awake_round, max_rounds);
	ReadMember(in, "wpId", weaponId);
	ReadMember(in, "fish_resource_id", fishResId);
	ReadMember(in, "is_carrier_ball", isCarrierBall);
	ReadMember(in, "gain", items);

	// Must follow the reading of the items, which Coins searches.
	for(const Obj<MsgCommonItem> &item : items) {
		if(ItemId::IsLaser(item->itemId))
			item->gain = Coins();
	}
}
}
