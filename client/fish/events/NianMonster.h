#pragma once

#include "PerPlayer.h"
#include "SeaBeastMessages.h"

namespace Rivu {
// The Sea Beast, Nian to servers: whether it is about, what is left of it, and who has hunted it. What it gives for each rank
// stands in GameConfig::nianRewards.
struct NianMonster : Shared {
	enum Stat { NONE, READY, HUNTED };

	// What it can take, in the order of its three lives.
	static void SetStages(const std::vector<int64_t> &stages);
	// The table is left.
	static void Destory();

	static inline PerPlayer<int32_t> bigNianOpen = 0, bigNianStat = NONE;
	// Seconds of the present phase.
	static inline PerPlayer<int32_t> bigNianLeftTs = 0;
	// The number of the visit, which a claim names.
	static inline PerPlayer<Text> bigNianVersion = "0";
	static inline PerPlayer<int64_t> bigNianHp = 0, totalHp = 0;
	// The coins that the player has shaken out of it in this hunt.
	static inline PerPlayer<int64_t> ownCoins = 0;
	// What his place gives has been asked for, and what has told him of it brings it; without one, the reward window does.
	static inline PerPlayer<bool> isClaimed = false;
	static inline Ref<Node> prizeTeller;
	static inline PerPlayer<List<int64_t>> stageHpInfo;
	// When it comes again, in seconds since 1970; and the season, as the player reads it.
	static inline PerPlayer<Text> nextTime, openTime;
	static inline PerPlayer<List<Text>> openDateList;
	// Of the day that was asked for, the earliest visit first.
	static inline PerPlayer<std::map<Text, Obj<BigMonsterRanking>>> bigMonsterRanks;
	static inline PerPlayer<List<Text>> ransKeyList;
};
}
