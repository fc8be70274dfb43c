/*
 * Reads the news of a caught boss and takes his coins out of the items.
 */
#include "BossMessages.h"

namespace Rivu {
void CatchBoss::Read(const Json &in)
{
	constexpr int COINS = 1, FIRST_LASER = 3106, LAST_LASER = 3109;
	READ(in, seatId, fId, rounds, awake_round, max_rounds);
	ReadMember(in, false, "wpId", weaponId);
	ReadMember(in, false, "fish_resource_id", fishResId);
	ReadMember(in, false, "is_carrier_ball", isCarrierBall);
	ReadMember(in, false, "gain", items);
	// The order counts: a laser gets the coins listed before it, so 500 coins followed by item
	// 3107 give it a gain of 500.
	for(const Obj<MsgCommonItem> &item : items)
		if(item->itemId == COINS)
			gain = item->itemCount;
		else if(item->itemId >= FIRST_LASER && item->itemId <= LAST_LASER)
			item->gain = gain;
}
}
