#pragma once

#include "client/core/RewardState.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// A goal of the achievements, with points and coins for who reaches it.
struct Goal {
	// Groups of goals that count the same, by their numbers in messages.
	enum GroupId { CATCHES = 1, BOSSES, CANNONS, GOLDEN, ARMED };

	struct Group {
		GroupId id;
		// The main group to which it belongs.
		int main;
		const char *name;
		// The saved value that counts for these goals.
		const SavedValue<int> *counter;
	};

	int id;
	GroupId groupId;
	int points;
	// What has to be counted; for cannons the multiple. The texts string_goal_1_desc and so on contain it, too.
	int total;
	int64_t coins;

	static std::span<const Group> Groups();
	static std::span<const Goal> All();
	const Group &GetGroup() const { return *std::ranges::find(Groups(), groupId, &Group::id); }
	Text Title() const { return "string_goal_" + std::to_string(id); }
};

// How far the player is in the goals.
class GoalProgress {
public:
	explicit GoalProgress(const Account &account);
	// Marks the goal as claimed, and returns its coins, which the caller has to book.
	static int64_t MarkClaimed(Account &account, const Goal &goal);

	int CountFor(const Goal &goal) const;
	RewardState StateOf(const Goal &goal) const;
	// The coins that the goal pays, or has paid.
	int64_t CoinsOf(const Goal &goal) const;
	// Whether goals of that main group can be claimed.
	bool HasReadyGoals(int main) const;
	bool AreAllClaimed() const;
	// The points of all claimed goals.
	int Points() const;

private:
	int64_t PaidCoins(const Goal &goal) const;
	// A goal never pays less than the one before it, also when the player's stakes have become lower.
	int64_t MoreThanBefore(const Goal &goal) const;

	const Account &account;
	const std::vector<int> claimed;
	const Json paidCoins;
};
}
