#pragma once

#include "client/messages/MsgGiftItem.h"
#include "client/messages/SpecialWeaponMessages.h"

namespace Rivu {
// Fish caught at once by a special weapon or a boss. Each triggers the event for its coins and its end, and then leaves the table.
struct AreaCatch {
	void Catch(int fishId, int64_t coins) const;
	void Catch(const CaughtFish &caught) const;

	// Holds back the player's winnings from the displayed balance until their animation ends, at most for `seconds`.
	// Returns the id of the held amount, 0 for other seats.
	static int HoldCoins(int seatId, int64_t coins, float seconds = 10);
	// Holds back the player's items as HoldCoins does coins. Each item keeps the id as its `evtId`.
	static void HoldItems(int seatId, const List<Obj<MsgCommonItem>> &items);

	int seatId = 0;
	int weaponId = 0;
	// The drill counts as a bullet, other weapons do not.
	int bulletId = 0;
	// Seconds until the fish burst.
	float delay = 0;
	// Whether the coins fly to the seat, or to the counter of a show.
	bool isRecovery = true;
	// The boss whose explosion caught the fish.
	int bossId = 0;
};
}
