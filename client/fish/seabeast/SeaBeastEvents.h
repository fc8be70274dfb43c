// What the table's views hear about the Sea Beast.
#pragma once

#include "client/core/Raise.h"
#include "client/messages/SeaBeastMessages.h"
#include "client/messages/paid/MsgCommonItem.h"

namespace Rivu {
// Somebody has hit the beast, or an ordinary boss.
struct BossHurt {
	static constexpr const char *EVENT = "big_monster_update_hp";
	int fishId = 0;
	int64_t userId = 0, lost = 0, left = 0;
	SharedList<Obj<MsgCommonItem>> items = {};
};

// What the ribbon across the table tells of the beast.
struct BeastNews {
	static constexpr const char *EVENT = "big_monster_tips";
	enum Kind { NEAR_END = 1, GOT_AWAY, KILLED, COMING };

	Kind kind = COMING;
	// The ranking; only when the hunt is over.
	Obj<BeastRanking> ranking = {};
	// The player's damage to the beast; only when the hunt is over.
	int64_t ownDamage = 0;
	// The season's dates in seconds since 1970. Only scripts read them.
	Text startDate = {}, endDate = {};

	bool IsOver() const { return kind == GOT_AWAY || kind == KILLED; }
};

// The ribbon with the result is on its way: the reward window may follow.
struct BeastResult {
	static constexpr const char *EVENT = "big_monster_score";
	Obj<BeastRanking> ranking;
	int64_t ownDamage = 0;
	// The season's dates in seconds since 1970. Only scripts read them.
	Text startDate, endDate;
};

// The player has asked when the beast comes, and the server has told it.
struct BeastSeasonTold {
	static constexpr const char *EVENT = "big_monster_intro";
	// In seconds since 1970.
	Text startDate, endDate;
};
}
