#pragma once

namespace Rivu {
// How likely a shot catches the fish that it hits.
struct CatchChance {
	// Of what is shot, fish give this back; the rest comes with treasures, cards and games.
	static constexpr double SHARE = 0.935;
	// Levels and races bring a shot so many coins, whatever it costs: with a weak cannon that is much.
	static constexpr double BESIDE = 0.7;
	// Gifts grow with the cannon, and fish take some of that back: all of it from a cannon of that price on.
	static constexpr double LESS = 0.03, STRONG = 10000;

	// Bosses give back all that is shot at them; what is more makes up for the last shots, which they take with them.
	static constexpr double BOSSES = 1.07;
	// Of what is shot at them, so much falls out on the way, and is not waited for.
	static constexpr double FALLS = 0.35;
	// Of the player's luck with bosses, neighbours have so much: three of them shoot at each one for as long as he is there.
	static constexpr double NEIGHBOURS = 0.4;
	// The first boss of his life falls so much sooner.
	static constexpr double FIRST = 2;

	// A fish worth so many shots, hit by that many at once; each costs that much.
	static double Of(double worth, int shots, double cost, bool isBoss = false)
	{
		double share = isBoss ? BOSSES - FALLS : SHARE - LESS * std::min(cost / STRONG, 1.);
		return (share - BESIDE / cost) * shots / worth;
	}
};
}
