#pragma once

namespace Rivu {
// The chance of a shot to catch the fish that it hits.
struct CatchChance {
	// The share of all stakes that fish give back; the rest comes with treasures, cards and games.
	static constexpr double FISH_SHARE = 0.935;
	// Coins for each shot that levels and races bring, whatever it costs: with a weak cannon that is much.
	static constexpr double COINS_PER_SHOT_FROM_LEVELS = 0.7;
	// Gifts grow with the cannon, and fish take up to that share back: all of it from a cannon of that price on.
	static constexpr double GIFT_SHARE = 0.03, FULL_GIFT_COST = 10000;

	// Bosses give back all that is shot at them; the surplus makes up for the last shots before they leave.
	static constexpr double BOSS_SHARE = 1.07;
	// The share of stakes that falls out of a boss while it is hit.
	static constexpr double BOSS_DROP_SHARE = 0.35;
	// The factor for neighbours: three of them shoot at each boss for as long as it is there.
	static constexpr double NEIGHBOUR_FACTOR = 0.4;
	// The factor for the player's first boss.
	static constexpr double FIRST_BOSS_FACTOR = 2;

	// For a fish worth that many shots, hit by `shots` at once, each at that cost.
	static double Of(double worth, int shots, double cost, bool isBoss = false)
	{
		double share = isBoss ? BOSS_SHARE - BOSS_DROP_SHARE : FISH_SHARE - GIFT_SHARE * std::min(cost / FULL_GIFT_COST, 1.);
		return (share - COINS_PER_SHOT_FROM_LEVELS / cost) * shots / worth;
	}
};
}
