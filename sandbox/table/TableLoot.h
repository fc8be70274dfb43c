#pragma once

#include "TableSeats.h"

#include <source_location>

namespace Rivu {
// Payouts of fish beside their coins: weapons, lasers, diamonds, items for skills and the forge.
struct TableLoot {
	struct Caught {
		int seatId = 0, fishId = 0, kind = 0;
		TableSeats::Shot shot;
		// The index of the payout in FishFacts::Multiples.
		size_t multipleIndex = 0;
		int64_t win = 0;
		// Everything that the catch pays, for clients.
		Json items;
		// Whether the player has caught it, and not a robot.
		bool isOwn = false;
	};

	// The prize that a fish always brings beside its coins.
	struct Prize {
		// Called before the clients hear of the catch, while the fish is still there.
		void (*give)(Sandbox &server, Caught &caught);
		// The prize's average value, in shots.
		double (*averageValue)(Sandbox &server, TableSeats::Shot shot);
		// For tests, which compare the two.
		std::source_location place = {};
	};

	// Registers the prize for these kinds of fish, or weapons that fish have in their table.
	static void Register(std::initializer_list<int> kinds, Prize prize, std::source_location place = std::source_location::current());
	// Null for fish that bring only coins.
	static const Prize *PrizeOf(int kind);
	static void GivePrize(Sandbox &server, Caught &caught);
	// Adds a random item now and then.
	static void AddTreasure(Sandbox &server, Rng &rng, Caught &caught);
	// The average value, in shots, of all that fish of this kind bring beside their coins.
	static double AverageValue(Sandbox &server, int kind, TableSeats::Shot shot);
};
}
