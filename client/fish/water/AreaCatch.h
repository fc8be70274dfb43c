#pragma once

#include "MsgGiftItem.h"
#include "SpecialWeaponMessages.h"

namespace Rivu {
// Fish that a special weapon or a boss takes at once. Each is told to those who show its coins and its end, and then
// leaves the table.
struct AreaCatch {
	int seatId = 0;
	int weaponId = 0;
	// A drill has a number of its own here.
	int bulletId = 0;
	float delay = 0;
	// Whether the coins fly to the seat, or to where a show counts them.
	bool isRecovery = true;
	// The boss whose blast it is.
	int bossId = 0;

	void Take(int fishId, int64_t coins) const;
	void Take(const CaughtFish &caught) const;

	// What the own seat has been paid: it sees it when the show of it lands, and after so many seconds all the same.
	// Nothing, 0, for others.
	static int Hold(int seatId, int64_t coins, float seconds = 10);
	static void Hold(int seatId, const List<Obj<MsgCommonItem>> &items, float seconds = 5);
};
}
