/*
 * Reads the messages of the hunt whose members need more than a plain copy, and finds a hunter's
 * place in a ranking.
 */
#include "SeaBeastMessages.h"

#include "client/net/MessageReading.h"

using namespace std;

namespace Rivu {
optional<int> BeastRanking::RankOf(int64_t userId) const
{
	auto hunter = ranges::find(ranks, userId, &RankData::userId);
	if(hunter == ranks.end())
		return nullopt;
	// The place is the position in the list, not a value from the server: index 2 gives 3, and
	// RewardsOf(3) goes back to index 2. Sorting `ranks` would change the places.
	return int(hunter - ranks.begin()) + 1;
}

void BeastRanking::Read(const Json &in)
{
	READ(in, catchUserId, catchUserVipLevel, rewards);
	// The name may be the only entry of a list.
	for(const Json &name : in.At("catchUserName").ItemsOrSelf())
		catchUserName = name.ToText();
	ReadRequiredMember(in, "rank", ranks);
}

void BigMonsterRankInfo::Read(const Json &in)
{
	Json rankInfo;
	READ_REQUIRED(in, rankInfo);
	// Without this, a second Read would keep visits of the earlier day.
	bigMonsterRanks.clear();
	for(const auto &[visit, ranking] : rankInfo.Members())
		ReadValue(ranking, bigMonsterRanks[visit]);
}

void BigMonsterLoseHp::Read(const Json &in)
{
	READ(in, fishId, catchUserId, lose, leftHp);
	// ReadRewards marks these rewards WHEN_SHOWN, which is no hold, so the items get an `evtId` of
	// 0.
	rewards = ToCaughtItems(ReadRewards(RequiredMember(in, "rewards")));
}

void BigMonsterGetReward::Read(const Json &in)
{
	READ(in, code, userId);
	if(!code)
		rewards = ReadRewards(in.At("rewards"));
}
}
