#include "DashRewards.h"

#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	Json CoinReward(const Account &account, int64_t coins)
	{
		return {
			{"name", Account::COINS},
			{"count", Economy::ScaledGift(account, coins)},
			{"reward_desc", "string_jinbi"},
			{"reward_icon", "atlas_icon|icon_gold5"},
		};
	}

	Json DiamondReward(int64_t diamonds)
	{
		return {
			{"name", Account::DIAMONDS},
			{"count", diamonds},
			{"reward_desc", "string_zuanshi"},
			{"reward_icon", "atlas_icon|icon_diamond5"},
		};
	}
}

Json DashRewards::RewardAt(const Account &account, int step, Row row)
{
	const int number = step + 1;
	if(row == PASS)
		return step % 3 == 2 ? DiamondReward(20 * number) : CoinReward(account, 20'000 * number);
	return step % 4 == 2 ? DiamondReward(10 * number) : CoinReward(account, 5000 * number);
}

Json DashRewards::RowToJson(const Account &account, Row row)
{
	Json rewards = Json::Array();
	for(int step = 0; step < STEPS; step += row == PASS ? 1 : 2)
		rewards.Append({{"index", step}, {"score", PointsAt(step)}, {"reward", RewardAt(account, step, row)}});
	return rewards;
}

bool DashRewards::IsReady(int step, Row row) const
{
	const bool isOpen = row == PASS ? hasPass : step % 2 == 0;
	return isOpen && score >= PointsAt(step) && !IsClaimed(step, row);
}

map<Text, int64_t> DashRewards::ClaimAll(const Account &account)
{
	map<Text, int64_t> all;
	for(Row row : {FREE, PASS}) {
		for(int step = 0; step < STEPS; ++step) {
			if(IsReady(step, row)) {
				(row == PASS ? claimedPassSteps : claimedFreeSteps).push_back(step);
				const Json reward = RewardAt(account, step, row);
				all[reward.At("name").ToText()] += reward.At("count").As<int64_t>();
			}
		}
	}
	return all;
}

map<Text, int64_t> DashRewards::ClaimRest(const Account &account)
{
	map<Text, int64_t> rest = ClaimAll(account);
	const int pointsInJar = max(score - TRACK_POINTS, 0);
	if(hasPass)
		rest[Account::COINS] += min(FIRST_JAR_COINS + pointsInJar * JAR_COINS_PER_POINT, MAX_JAR_COINS);
	return rest;
}
}
