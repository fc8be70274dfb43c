#pragma once

#include "PerPlayer.h"
#include "SeaBeastMessages.h"

namespace Rivu {
// "big_monster_tips"
struct BigMonsterNews {
	enum Kind { NEAR_END = 1, GOT_AWAY, KILLED, COMING };

	int kind = COMING;
	// Only when the hunt is over. The season's dates are in seconds since 1970.
	Obj<BigMonsterRanking> ranking;
	int64_t ownDamage = 0;
	Text from, until;

	bool IsOver() const { return kind == GOT_AWAY || kind == KILLED; }
};

// "big_monster_score"
struct BigMonsterScore {
	Obj<BigMonsterRanking> ranking;
	int64_t ownDamage = 0;
	Text from, until;
};

// "big_monster_intro"
struct BigMonsterSeason {
	Text from, until;
};

// The Sea Beast, which servers call Nian: its state, its life, and its hunters. The rewards for each rank are in
// GameConfig::nianRewards.
struct NianMonster : Shared {
	enum Stat { NONE, READY, HUNTED };

	// The life points of the beast's three lives.
	static void SetStages(const std::vector<int64_t> &stages);
	// For another table.
	static void Destory();

	static inline PerPlayer<int32_t> bigNianOpen = 0, bigNianStat = NONE;
	// The seconds left in the current phase.
	static inline PerPlayer<int32_t> bigNianLeftTs = 0;
	// The number of the visit, for the reward's request.
	static inline PerPlayer<Text> bigNianVersion = "0";
	static inline PerPlayer<int64_t> bigNianHp = 0, totalHp = 0;
	// The coins that the player has won from the beast in this hunt.
	static inline PerPlayer<int64_t> ownCoins = 0;
	// Whether the reward for the player's place has been claimed, and the node that shows it; without one, the reward window does.
	static inline PerPlayer<bool> isClaimed = false;
	static inline Ref<Node> prizeTeller;
	// The coins for the player's place in the last hunt, the last blow included.
	static inline PerPlayer<int64_t> prizeCoins = 0;
	static inline PerPlayer<List<int64_t>> stageHpInfo;
	// The next visit, in seconds since 1970; and the season, as the player reads it.
	static inline PerPlayer<Text> nextTime, openTime;
	static inline PerPlayer<List<Text>> openDateList;
	// The rankings of the requested day, the earliest visit first.
	static inline PerPlayer<std::map<Text, Obj<BigMonsterRanking>>> bigMonsterRanks;
	static inline PerPlayer<List<Text>> ransKeyList;
};
}
