// What the server tells of bosses: that one was caught, what each round of his show takes, and how rich he is.
#pragma once

#include "MsgGiftItem.h"
#include "SpecialWeaponMessages.h"

namespace Rivu {
struct CatchBoss {
	int32_t seatId = 0, fId = 0, rounds = 0, awake_round = 0, max_rounds = 0, weaponId = 0, fishResId = 0;
	bool isCarrierBall = false;
	List<Obj<MsgCommonItem>> items;
	// The coins among them.
	int64_t gain = 0;
	void Read(const Json &in);
};
using MsgCatchBoss = Result<CatchBoss>;

// A round of the show has taken fish.
struct RoundCatchGain {
	int32_t seatId = 0, fId = 0, round = 0;
	// All rounds up to here.
	int64_t chip = 0;
	CaughtFish catchFishes;
	void Read(const Json &in) { READ(in, seatId, fId, round, chip, catchFishes); }
};
using MsgRoundCatchGain = Result<RoundCatchGain>;
using MsgPhoenixExplode = Result<RoundCatchGain>;

// Bosses and tides are announced, begin and end. Nobody here needs to know.
struct TableAnnouncement {
	void Read(const Json &) {}
};

struct KilledFishes {
	std::vector<int32_t> fishes;
	void Read(const Json &in) { READ(in, fishes); }
};
using MsgKilledFishes = Result<KilledFishes>;

struct FortuneBoss {
	int32_t value = 0, type = 0, level = 0, maxValue = 0;
	void Read(const Json &in) { READ(in, value, type, level, maxValue); }
};
using MsgFortuneBoss = Result<FortuneBoss>;
}
