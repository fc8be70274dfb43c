#pragma once

#include "sandbox/account/Account.h"

namespace Rivu {
// The track of the daily dash: the points of a week lead from step to step, each with its rewards. Further points fill a jar.
struct DashRewards {
	// A player who misses one day still reaches the last step at the end of the week.
	static constexpr int STEPS = 13;
	static constexpr int POINTS_PER_STEP = 20;
	static constexpr int TRACK_POINTS = STEPS * POINTS_PER_STEP;
	// The pass has a reward at each step, the free row at each second one. Messages know them by these numbers.
	enum Row { FREE, PASS };

	// The coins in the jar: of a new pass, for each further point, and when it is full.
	struct Jar {
		int64_t first, perPoint, most;
	};

	static Jar JarOf(const Account &account);

	int score = 0;
	bool hasPass = false;
	std::vector<int> claimedPassSteps{}, claimedFreeSteps{};
	SAVED(score, hasPass, claimedPassSteps, claimedFreeSteps);

	static int PointsAt(int step) { return POINTS_PER_STEP * (step + 1); }
	static Json RewardAt(const Account &account, int step, Row row);
	static Json RowToJson(const Account &account, Row row);

	bool IsClaimed(int step, Row row) const { return std::ranges::count(row == PASS ? claimedPassSteps : claimedFreeSteps, step); }
	// Whether the reward at that step can be claimed.
	bool IsReady(int step, Row row) const;
	// Takes all rewards that are ready.
	Account::Counts ClaimAll(const Account &account);
	// Takes all rewards when the week is over, for owners of the pass also the coins in the jar.
	Account::Counts ClaimRest(const Account &account);
};
}
