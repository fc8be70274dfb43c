// The server's messages about skills at a fish table. A `reason` other than 0 is a refusal. `fId` is the number of a fish at the table.
#pragma once

#include "client/core/SkillId.h"
#include "client/net/MessageReading.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// A player starts a skill, or is refused.
struct SkillUse {
	// Reason of a refusal; 0 for success.
	int reason = 0;
	int seatId = 0;
	SkillId::Id skillId = SkillId::NONE;
	bool isUseDiamond = false;
	// Key of the text that tells the player.
	Text str;

	void Read(const Json &in)
	{
		READ(in, seatId, skillId);
		ReadReason(in, reason);
		ReadMember(in, "useDmd", isUseDiamond);
		ReadMember(in, "msg_key", str);
	}
};
using MsgLockUse = Result<SkillUse>;

struct SummonUse : SkillUse {
	// The track of the summoned fish.
	Text groupId;

	void Read(const Json &in)
	{
		SkillUse::Read(in);
		READ(in, groupId);
	}
};
using MsgSummon = Result<SummonUse>;

struct FreezeUse : SkillUse {
	// When the freeze began, in seconds of the server's clock.
	double frozenTime = 0;

	void Read(const Json &in)
	{
		SkillUse::Read(in);
		READ(in, frozenTime);
	}
};
using MsgFreeze = Result<FreezeUse>;

struct FreezeRelease {
	double releaseTime = 0;
	void Read(const Json &in) { READ(in, releaseTime); }
};
using MsgFreezeRelease = Result<FreezeRelease>;

// The fish at which a seat aims by lock or fury.
struct LockFish {
	int seatId = 0, fId = 0;
	void Read(const Json &in) { READ(in, seatId, fId); }
};
using MsgLockFish = Result<LockFish>;

struct LockRelease {
	int seatId = 0;
	void Read(const Json &in) { READ(in, seatId); }
};
using MsgLockRelease = Result<LockRelease>;

// Gives back an item that was used without effect.
struct SkillReturn {
	struct Gain {
		int itemId = 0, count = 0;
		void Read(const Json &in) { READ(in, itemId, count); }
	};

	SkillId::Id skillId = SkillId::NONE;
	Gain gain;

	void Read(const Json &in)
	{
		READ(in, skillId);
		READ_REQUIRED(in, gain);
	}
};
using MsgSkillReturn = Result<SkillReturn>;
}
