/*
 * Works out the rewards on the track and in the jar, and marks those that are claimed. RewardAt
 * decides what a step gives, and both the rows for the client and ClaimAll take it from there.
 * Claiming changes only this object and returns the sums by item: the caller has to save the
 * progress and book them.
 */
#include "DashRewards.h"

#include "client/tables/Items.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	Json CoinReward(const Account &account, int64_t coins)
	{
		return {
			{"name", Account::NameOf(CurrencyId::COINS)},
			{"count", Economy::ScaledGift(account, coins)},
			{"reward_desc", "string_jinbi"},
			{"reward_icon", "atlas_icon|icon_gold5"},
		};
	}

	Json DiamondReward(int64_t diamonds)
	{
		return {
			{"name", Account::NameOf(CurrencyId::DIAMONDS)},
			{"count", diamonds},
			{"reward_desc", "string_zuanshi"},
			{"reward_icon", "atlas_icon|icon_diamond5"},
		};
	}
}

DashRewards::Jar DashRewards::JarOf(const Account &account)
{
	constexpr int64_t COINS = 1'000'000;
	constexpr int FIRST_PART = 20, POINTS = 40;
	const int64_t most = Economy::ScaledGift(account, COINS);
	// If the full jar has 1,000,000 coins, it begins with 50,000 and gets 25,000 for each further
	// point, so 38 points fill it.
	return {.first = most / FIRST_PART, .perPoint = most / POINTS, .most = most};
}

Json DashRewards::RewardAt(const Account &account, int step, Row row)
{
	// Step 2 gives 60 diamonds in the pass row and 30 in the free one. Step 4 gives 100,000 and
	// 25,000 coins before scaling.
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

Account::Counts DashRewards::ClaimAll(const Account &account)
{
	Account::Counts all;
	for(Row row : {FREE, PASS}) {
		for(int step = 0; step < STEPS; ++step) {
			if(IsReady(step, row)) {
				(row == PASS ? claimedPassSteps : claimedFreeSteps).push_back(step);
				const Json reward = RewardAt(account, step, row);
				all[Config::GetItemId(reward.At("name").ToText())] += reward.At("count").As<int64_t>();
			}
		}
	}
	return all;
}

Account::Counts DashRewards::ClaimRest(const Account &account)
{
	Account::Counts rest = ClaimAll(account);
	const Jar jar = JarOf(account);
	// With a score of 270 the jar has its first coins and those for 10 points. max() keeps a score
	// below the end of the track from taking coins out.
	if(hasPass)
		rest[CurrencyId::COINS] += min(jar.first + max(score - TRACK_POINTS, 0) * jar.perPoint, jar.most);
	return rest;
}
}
