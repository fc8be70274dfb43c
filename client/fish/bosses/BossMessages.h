// The server's messages about bosses: the catch, the gain of each round in a boss's show, and the boss's fortune. `fId` is the number of a
// fish at the table.
#pragma once

#include "client/fish/fishes/CatchWins.h"
#include "client/messages/paid/MsgCommonItem.h"

namespace Rivu {
struct CatchBoss {
	int seatId = 0, fId = 0;
	int weaponId = 0, fishResId = 0;
	// The rounds of the boss's show; 0 for a boss without one.
	int rounds = 0;
	// From this round on the boss is awake.
	int awake_round = 0;
	// The most rounds that a show can have.
	int max_rounds = 0;
	// The boss has a show without rounds: its gain comes in a ball.
	bool isCarrierBall = false;
	SharedList<Obj<MsgCommonItem>> items;
	// The coins among the items.
	int64_t Coins() const;
	void Read(const Json &in);
};
using MsgCatchBoss = Result<CatchBoss>;

// Fish that a round of the show has caught.
struct RoundCatchGain {
	int seatId = 0, fId = 0, round = 0;
	// Coins of all rounds so far.
	int64_t chip = 0;
	CatchWins catchFishes;
	void Read(const Json &in) { READ(in, seatId, fId, round, chip, catchFishes); }
};
using MsgRoundCatchGain = Result<RoundCatchGain>;
using MsgPhoenixExplode = Result<RoundCatchGain>;

// Announcements, starts and ends of bosses and tides. The client does not need them.
struct TableAnnouncement {
	void Read(const Json &) {}
};

struct KilledFishes {
	std::vector<int> fishes;
	void Read(const Json &in) { READ(in, fishes); }
};
using MsgKilledFishes = Result<KilledFishes>;

struct FortuneBoss {
	int value = 0, type = 0;
	int level = 0, maxValue = 0;
	void Read(const Json &in) { READ(in, value, type, level, maxValue); }
};
using MsgFortuneBoss = Result<FortuneBoss>;
}
