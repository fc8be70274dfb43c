// The Sea Beast, which all players hunt together: its visits, its state, and the best hunters. A `code` other than 0 is a refusal.
#pragma once

#include "client/messages/paid/MsgCommonItem.h"
#include "client/messages/paid/MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// A reward for the hunt.
struct NianReward {
	Text pic;
	// The key of the reward's description, or the description itself.
	Text desc;
	// The coins in the reward, if the server tells.
	int64_t coins = 0;

	void Read(const Json &in)
	{
		ReadMember(in, "icon", pic);
		READ(in, desc, coins);
	}
};

// The hunters of one visit. Passed on unchanged to the windows that show it.
struct BeastRanking : Shared {
	struct RankData {
		Text userName, userIcon;
		int vip_level = 0, hasShareBuff = 0;
		int64_t userId = 0, damage = 0;
		// Rewards for the place in this hunt, if the server tells them; else the place decides.
		SharedList<NianReward> rewards;
		// Rewards for the place and for the last hit together; only for the player who has made it.
		SharedList<NianReward> allRewards;
		const SharedList<NianReward> &AllRewards() const { return allRewards.IsEmpty() ? rewards : allRewards; }
		void Read(const Json &in) { READ(in, userName, userIcon, vip_level, hasShareBuff, userId, damage, rewards, allRewards); }
	};

	// The player who has killed the Sea Beast; 0 when it has escaped.
	int64_t catchUserId = 0;
	int catchUserVipLevel = 0;
	Text catchUserName;
	// The rewards for the last hit.
	SharedList<NianReward> rewards;
	std::vector<RankData> ranks;
	// From 1 on; none for a player who is not ranked.
	std::optional<int> RankOf(int64_t userId) const;
	const SharedList<NianReward> &RewardsOf(int rank) const { return ranks.at(rank - 1).AllRewards(); }
	void Read(const Json &in);
};

struct BigMonsterTableInfo {
	int bigNianOpen = 0, bigNianStat = -1, bigNianLeftTs = 0;
	Text bigNianVersion;
	int64_t bigNianHp = 0;
	// Hit points of each of its three lives.
	std::vector<int64_t> stageHpInfo;
	void Read(const Json &in) { READ(in, bigNianOpen, bigNianStat, bigNianLeftTs, bigNianVersion, bigNianHp, stageHpInfo); }
};
using MsgBigMonsterTableInfo = Result<BigMonsterTableInfo>;

// The season: its first and last date and its days; and the next visit, if the server tells it.
struct BigMonsterInfo {
	int code = 0;
	Text startDate, endDate, nextTs;
	std::vector<Text> dayList;

	void Read(const Json &in)
	{
		READ(in, code, startDate, endDate, nextTs);
		READ_REQUIRED(in, dayList);
	}
};
using MsgBigMonsterInfo = Result<BigMonsterInfo>;

// The visits of one day, in their order.
struct BigMonsterRankInfo {
	std::map<Text, Obj<BeastRanking>> bigMonsterRanks;
	void Read(const Json &in);
};
using MsgBigMonsterRankInfo = Result<BigMonsterRankInfo>;

struct BigMonsterReady {
	int leftTs = 0;
	Text bigNianVersion;
	void Read(const Json &in) { READ(in, leftTs, bigNianVersion); }
};
using MsgBigMonsterReady = Result<BigMonsterReady>;

struct BigMonsterStart {
	int leftTs = 0;
	std::vector<int64_t> stageHpInfo;

	void Read(const Json &in)
	{
		READ(in, leftTs);
		READ_REQUIRED(in, stageHpInfo);
	}
};
using MsgBigMonsterStart = Result<BigMonsterStart>;

struct BigMonsterCoHp {
	int64_t currentHp = 0;
	void Read(const Json &in) { READ_REQUIRED(in, currentHp); }
};
using MsgBigMonsterCoHp = Result<BigMonsterCoHp>;

// A hit on the Sea Beast, and the items that it has dropped.
struct BigMonsterLoseHp {
	int fishId = 0;
	int64_t catchUserId = 0, lose = 0, leftHp = 0;
	SharedList<Obj<MsgCommonItem>> rewards;
	void Read(const Json &in);
};
using MsgBigMonsterLoseHp = Result<BigMonsterLoseHp>;

struct BigMonsterNearEnd {
	int64_t userId = 0;
	void Read(const Json &in) { READ(in, userId); }
};
using MsgBigMonsterNearEnd = Result<BigMonsterNearEnd>;

// The Sea Beast has escaped, or is dead. Times are seconds since 1970, as texts.
struct BigMonsterEnd {
	int fishId = 0, hasShareBuff = 0;
	int64_t mineDamage = 0, catchUserId = 0;
	Text nextTs, startDate, endDate;
	Obj<BeastRanking> rankInfo;

	void Read(const Json &in)
	{
		READ(in, fishId, hasShareBuff, mineDamage, catchUserId, nextTs, startDate, endDate);
		READ_REQUIRED(in, rankInfo);
	}
};
using MsgBigMonsterEnd = Result<BigMonsterEnd>;

// A player's reward for the hunt.
struct BigMonsterGetReward {
	int code = 0;
	int64_t userId = 0;
	Rewards rewards;
	void Read(const Json &in);
};
using MsgBigMonsterGetReward = Result<BigMonsterGetReward>;
}
