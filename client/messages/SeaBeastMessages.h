// The Sea Beast that all players hunt together: when it comes, how it fares, and who has hurt it most.
#pragma once

#include "LobbyMessages.h"
#include "MsgBase.h"
#include "MsgGiftItem.h"

namespace Rivu {
// The hunters of one visit. Goes on as it is to the windows that show it.
struct BigMonsterRanking : Shared {
	struct RankData {
		Text userName, userIcon;
		int32_t vip_level = 0, hasShareBuff = 0;
		int64_t userId = 0, damage = 0;
		// What this hunt has given him, where a server tells that; else his place tells it.
		List<NianReward> rewards;
		void Read(const Json &in) { READ(in, userName, userIcon, vip_level, hasShareBuff, userId, damage, rewards); }
	};
	// Who killed it; 0 when it got away.
	int64_t catchUserId = 0;
	int32_t catchUserVipLevel = 0;
	Text catchUserName;
	// For the last blow.
	List<NianReward> rewards;
	std::vector<RankData> ranks;
	// 0 for who has none.
	int PlaceOf(int64_t userId) const;
	void Read(const Json &in);
};

struct BigMonsterTableInfo {
	int32_t bigNianOpen = 0, bigNianStat = -1, bigNianLeftTs = 0;
	Text bigNianVersion;
	int64_t bigNianHp = 0;
	// What each of its three lives is worth.
	std::vector<int64_t> stageHpInfo;
	void Read(const Json &in) { READ(in, bigNianOpen, bigNianStat, bigNianLeftTs, bigNianVersion, bigNianHp, stageHpInfo); }
};
using MsgBigMonsterTableInfo = Result<BigMonsterTableInfo>;

// The season: from when to when, and on which days; and when it comes next, where a server tells that.
struct BigMonsterInfo {
	int32_t code = 0;
	Text startDate, endDate, nextTs;
	std::vector<Text> dayList;
	void Read(const Json &in) { READ(in, code, startDate, endDate, nextTs); DEMAND(in, dayList); }
};
using MsgBigMonsterInfo = Result<BigMonsterInfo>;

// The visits of one day, the earliest first.
struct BigMonsterRankInfo {
	std::map<Text, Obj<BigMonsterRanking>> bigMonsterRanks;
	void Read(const Json &in);
};
using MsgBigMonsterRankInfo = Result<BigMonsterRankInfo>;

struct BigMonsterReady {
	int32_t leftTs = 0;
	Text bigNianVersion;
	void Read(const Json &in) { READ(in, leftTs, bigNianVersion); }
};
using MsgBigMonsterReady = Result<BigMonsterReady>;

struct BigMonsterStart {
	int32_t leftTs = 0;
	std::vector<int64_t> stageHpInfo;
	void Read(const Json &in) { READ(in, leftTs); DEMAND(in, stageHpInfo); }
};
using MsgBigMonsterStart = Result<BigMonsterStart>;

struct BigMonsterCoHp {
	int64_t currentHp = 0;
	void Read(const Json &in) { DEMAND(in, currentHp); }
};
using MsgBigMonsterCoHp = Result<BigMonsterCoHp>;

// A hit, and what the Sea Beast has let fall.
struct BigMonsterLoseHp {
	int32_t fishId = 0;
	int64_t catchUserId = 0, lose = 0, leftHp = 0;
	List<Obj<MsgCommonItem>> rewards;
	void Read(const Json &in);
};
using MsgBigMonsterLoseHp = Result<BigMonsterLoseHp>;

struct BigMonsterNearEnd {
	int64_t userId = 0;
	void Read(const Json &in) { READ(in, userId); }
};
using MsgBigMonsterNearEnd = Result<BigMonsterNearEnd>;

// It has got away, or it is dead. Times are seconds since 1970, as texts.
struct BigMonsterEnd {
	int32_t fishId = 0, hasShareBuff = 0;
	int64_t mineDamage = 0, catchUserId = 0;
	Text nextTs, startDate, endDate;
	Obj<BigMonsterRanking> rankInfo;
	void Read(const Json &in) { READ(in, fishId, hasShareBuff, mineDamage, catchUserId, nextTs, startDate, endDate); DEMAND(in, rankInfo); }
};
using MsgBigMonsterEnd = Result<BigMonsterEnd>;

// Only what this player was paid.
struct BigMonsterGetReward {
	int32_t code = 0;
	int64_t userId = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgBigMonsterGetReward = Result<BigMonsterGetReward>;
}
