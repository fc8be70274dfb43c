#pragma once

#include "MonsterMessages.h"
#include "OnePlayer.h"

namespace Rivu {
// The big monster: whether it is about, what is left of it, and who has hunted it. What it gives for each rank stands in
// GameConfig::nianRewards.
struct NianMonster : Shared {
	enum Stat { NONE, READY, HUNT };

	// What it can take, in the order of its three lives.
	static void SetStages(const std::vector<int64_t> &stages);
	// The table is left.
	static void Destory();

	static inline OnePlayer<int32_t> bigNianOpen = 0, bigNianStat = NONE;
	// Seconds of the present phase.
	static inline OnePlayer<int32_t> bigNianLeftTs = 0;
	// The number of the visit, which a claim names.
	static inline OnePlayer<Text> bigNianVersion = "0";
	static inline OnePlayer<int64_t> bigNianHp = 0, totalHp = 0;
	static inline OnePlayer<List<int64_t>> stageHpInfo;
	// When it comes again, in seconds since 1970; and the season, as the player reads it.
	static inline OnePlayer<Text> nextTime, openTime;
	static inline OnePlayer<List<Text>> openDateList;
	// Of the day that was asked for, the earliest visit first.
	static inline OnePlayer<std::map<Text, Obj<BigMonsterRanking>>> bigMonsterRanks;
	static inline OnePlayer<List<Text>> ransKeyList;
};
}
