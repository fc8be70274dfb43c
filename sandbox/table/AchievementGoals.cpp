/*
 * Holds the fixed table of goals and works out from the saved account how far each one is, what it
 * pays and how many points it brings. A goal's group names the saved counter that is measured
 * against the goal's total, and the list of claimed numbers tells ready goals from claimed ones.
 * Claiming saves the amount under the goal's number, and later amounts in the same group build on
 * it. Coins are not booked here: that is left to the caller of MarkClaimed.
 */
#include "AchievementGoals.h"

#include "client/core/Numbers.h"
#include "client/tables/Weapons.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Relics.h"

using namespace std;

namespace Rivu {
namespace {
	using enum RewardState;

	// Goals whose reward was claimed.
	const SavedValue<vector<int>> CLAIMED_GOALS{"claimedGoals"};
	// How many coins each of them has paid, by its number: rewards grow with the player.
	const SavedValue<Json> PAID_GOAL_COINS{"paidGoalCoins", Json::Object()};

	// GetGroup dereferences what it finds without looking for the end, so each groupId used in
	// GOALS needs an entry here.
	constexpr Goal::Group GROUPS[] = {
		{.id = Goal::CATCHES, .main = 1, .name = "string_achievement_sub_1", .counter = &Saved::CATCHES},
		{.id = Goal::GOLDEN, .main = 1, .name = "string_achievement_sub_4", .counter = &Saved::GOLDEN_CATCHES},
		{.id = Goal::ARMED, .main = 1, .name = "string_achievement_sub_5", .counter = &Saved::ARMED_CATCHES},
		{.id = Goal::BOSSES, .main = 1, .name = "string_achievement_sub_2", .counter = &Saved::BOSS_CATCHES},
		{.id = Goal::CANNONS, .main = 2, .name = "string_achievement_sub_3", .counter = &Saved::BEST_CANNON},
	};

	// The numbers are kept in saves and form the text names, so a goal keeps its number wherever
	// it stands, as 9 does between 2 and 3. Within a group the totals must rise from row to row,
	// because MoreThanBefore relies on that order. All points together make 200.
	constexpr Goal GOALS[] = {
		{.id = 1, .groupId = Goal::CATCHES, .points = 5, .total = 10, .coins = 2000},
		{.id = 2, .groupId = Goal::CATCHES, .points = 5, .total = 100, .coins = 10'000},
		{.id = 9, .groupId = Goal::CATCHES, .points = 5, .total = 300, .coins = 15'000},
		{.id = 3, .groupId = Goal::CATCHES, .points = 5, .total = 1000, .coins = 30'000},
		{.id = 10, .groupId = Goal::CATCHES, .points = 5, .total = 2000, .coins = 50'000},
		{.id = 11, .groupId = Goal::CATCHES, .points = 10, .total = 3500, .coins = 80'000},
		{.id = 12, .groupId = Goal::CATCHES, .points = 10, .total = 5000, .coins = 100'000},
		{.id = 13, .groupId = Goal::CATCHES, .points = 10, .total = 7000, .coins = 150'000},
		{.id = 14, .groupId = Goal::CATCHES, .points = 10, .total = 10'000, .coins = 200'000},
		{.id = 18, .groupId = Goal::GOLDEN, .points = 5, .total = 1, .coins = 10'000},
		{.id = 19, .groupId = Goal::GOLDEN, .points = 5, .total = 5, .coins = 30'000},
		{.id = 20, .groupId = Goal::GOLDEN, .points = 5, .total = 15, .coins = 80'000},
		{.id = 21, .groupId = Goal::GOLDEN, .points = 5, .total = 30, .coins = 150'000},
		{.id = 22, .groupId = Goal::GOLDEN, .points = 5, .total = 60, .coins = 300'000},
		{.id = 23, .groupId = Goal::ARMED, .points = 5, .total = 1, .coins = 10'000},
		{.id = 24, .groupId = Goal::ARMED, .points = 5, .total = 5, .coins = 30'000},
		{.id = 25, .groupId = Goal::ARMED, .points = 5, .total = 15, .coins = 80'000},
		{.id = 26, .groupId = Goal::ARMED, .points = 5, .total = 30, .coins = 150'000},
		{.id = 4, .groupId = Goal::BOSSES, .points = 5, .total = 1, .coins = 20'000},
		{.id = 15, .groupId = Goal::BOSSES, .points = 10, .total = 3, .coins = 40'000},
		{.id = 5, .groupId = Goal::BOSSES, .points = 10, .total = 10, .coins = 100'000},
		{.id = 16, .groupId = Goal::BOSSES, .points = 10, .total = 20, .coins = 200'000},
		{.id = 17, .groupId = Goal::BOSSES, .points = 10, .total = 40, .coins = 400'000},
		{.id = 6, .groupId = Goal::CANNONS, .points = 5, .total = 100, .coins = 5000},
		{.id = 7, .groupId = Goal::CANNONS, .points = 10, .total = 1000, .coins = 30'000},
		{.id = 8, .groupId = Goal::CANNONS, .points = 10, .total = 3000, .coins = 100'000},
		{.id = 27, .groupId = Goal::CANNONS, .points = 10, .total = 5000, .coins = 150'000},
		{.id = 28, .groupId = Goal::CANNONS, .points = 10, .total = 10'000, .coins = 300'000},
	};
}

span<const Goal::Group> Goal::Groups() { return GROUPS; }
span<const Goal> Goal::All() { return GOALS; }

// Claimed goals and paid coins are held as they were at this moment, while counters are read from
// the account at each call. After MarkClaimed only a new object sees the change.
GoalProgress::GoalProgress(const Account &account)
	: account(account), claimed(account.Read(CLAIMED_GOALS)), paidCoins(account.Read(PAID_GOAL_COINS))
{}

// The caller has to make sure that the goal is READY; a second call would add its number to the
// list again.
int64_t GoalProgress::MarkClaimed(Account &account, const Goal &goal)
{
	const int64_t coins = GoalProgress(account).CoinsOf(goal);
	vector<int> claimed = account.Read(CLAIMED_GOALS);
	claimed.push_back(goal.id);
	account.Write(CLAIMED_GOALS, claimed);
	Json paid = account.Read(PAID_GOAL_COINS);
	paid.Set(to_string(goal.id), coins);
	account.Write(PAID_GOAL_COINS, paid);
	return coins;
}

int GoalProgress::CountFor(const Goal &goal) const
{
	const int count = account.Read(*goal.GetGroup().counter);
	// The cannon counter is a key into the weapons, whose multiple is what counts. The cap keeps a
	// bar from overflowing: 130 catches give 100 of 100 for goal 2.
	return min(goal.groupId == Goal::CANNONS ? Config::weapons.At(count).multiple : count, goal.total);
}

RewardState GoalProgress::StateOf(const Goal &goal) const
{
	// This comes first because the count of a claimed goal still reaches its total, which would
	// make it READY again.
	if(ranges::count(claimed, goal.id))
		return CLAIMED;
	return CountFor(goal) >= goal.total ? READY : CLOSED;
}

int64_t GoalProgress::CoinsOf(const Goal &goal) const
{
	// A paid goal keeps showing its old amount, even if the scaled gift has changed since. 0
	// stands for no saved payment.
	if(int64_t paid = PaidCoins(goal))
		return paid;
	return max(Relics::WithRewardBonus(account, Economy::ScaledGift(account, goal.coins)), MoreThanBefore(goal));
}

bool GoalProgress::HasReadyGoals(int main) const
{
	return ranges::any_of(GOALS, [&](const Goal &goal) { return goal.GetGroup().main == main && StateOf(goal) == READY; });
}

bool GoalProgress::AreAllClaimed() const
{
	return ranges::all_of(GOALS, [&](const Goal &goal) { return StateOf(goal) == CLAIMED; });
}

int GoalProgress::Points() const
{
	int points = 0;
	for(const Goal &goal : GOALS)
		points += StateOf(goal) == CLAIMED ? goal.points : 0;
	return points;
}

int64_t GoalProgress::PaidCoins(const Goal &goal) const
{
	int64_t coins = 0;
	ReadMember(paidCoins, to_string(goal.id), coins);
	return coins;
}

int64_t GoalProgress::MoreThanBefore(const Goal &goal) const
{
	constexpr double GROWTH = 1.1;
	double minCoins = 0;
	for(const Goal &before : GOALS) {
		// Growth also passes through goals that are not paid yet. For goal 3, with 2000 and 10,000
		// paid for goals 1 and 2 and nothing for 9: 2200, then 11,000, then 12,100 before
		// rounding. The first goal of a group gets 0, so its scaled gift decides.
		if(before.groupId == goal.groupId && before.total < goal.total)
			minCoins = GROWTH * max(minCoins, double(PaidCoins(before)));
	}
	return Numbers::RoundToSignificant(minCoins, 2);
}
}
