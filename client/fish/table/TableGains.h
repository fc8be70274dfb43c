#pragma once

#include "client/messages/paid/MsgCommonItem.h"

namespace Rivu {
// Holds the player's winnings at the table back from the displayed balance, until their animation ends or the time is over. Those of other
// seats have no balance here.
struct TableGains {
	// Returns the id of the held amount, 0 for other seats.
	static int HoldCoins(int seatId, int64_t coins, float seconds = 10);
	// Each item keeps the id as its `evtId`.
	static void HoldItems(int seatId, const SharedList<Obj<MsgCommonItem>> &items);
};
}
