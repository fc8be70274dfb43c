#pragma once

namespace Rivu {
// The chance of a shot to catch the fish that it hits.
struct CatchChance {
	// The share of all stakes that fish give back, with all that they bring. With levels, races and cards it is 96 %, see
	// bench/economy/hours.cpp.
	static constexpr double FISH_SHARE = 0.88;
	// Coins for each shot that levels and races bring, whatever it costs: with a weak cannon that is much.
	static constexpr double COINS_PER_SHOT_FROM_LEVELS = 0.8;

	// Bosses give back all that is shot at them; the surplus makes up for the last shots before they leave.
	static constexpr double BOSS_SHARE = 1.07;
	// The share of stakes that falls out of a boss while it is hit.
	static constexpr double BOSS_DROP_SHARE = 0.35;
	// The factor for robots: three of them shoot at each boss for as long as it is there.
	static constexpr double ROBOT_FACTOR = 0.15;
	// The factor in the player's first days, when the wallet is still small.
	static constexpr double NEWCOMERS_FACTOR = 1.08;
	static constexpr int NEWCOMERS_DAYS = 7;
	// The factor for the player's first boss.
	static constexpr double FIRST_BOSS_FACTOR = 2;

	// The chance to catch a fish that pays `averagePayout` shots, when that many bullets of this cost hit it at once.
	static double Calculate(double averagePayout, int bullets, double cost, bool isBoss = false)
	{
		double share = isBoss ? BOSS_SHARE - BOSS_DROP_SHARE : FISH_SHARE;
		return (share - COINS_PER_SHOT_FROM_LEVELS / cost) * bullets / averagePayout;
	}
};
}
