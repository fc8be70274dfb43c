// The server's messages about shots and catches, which have their members at the top level. A `reason` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgCommonItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
struct MsgFireResponse {
	int bulletId = 0, reason = 0, weaponId = 0;
	int64_t gold = 0, totalGold = 0;
	void Read(const Json &in) { READ(in, bulletId, reason, weaponId, gold, totalGold); }
};

struct MsgFireBroadcast {
	int seatId = 0, bulletId = 0, weaponId = 0;
	float x = 0, y = 0;
	int64_t gold = 0;
	void Read(const Json &in) { READ(in, seatId, bulletId, weaponId, x, y, gold); }
};

struct MsgCatchSuccess {
	int seatId = 0;
	int bulletId = 0, weaponId = 0, fishId = 0;
	float dirx = 0, diry = 0;
	SharedList<Obj<MsgCommonItem>> items;

	void Read(const Json &in)
	{
		READ(in, seatId, bulletId, weaponId, fishId, dirx, diry);
		READ_REQUIRED(in, items);
	}
};

struct MsgCatchFailed {
	// 1 when the fish lives on, 3 when it was gone already.
	int reason = 0;
	int bulletId = 0, fishId = 0;
	void Read(const Json &in) { READ(in, reason, bulletId, fishId); }
};
}
