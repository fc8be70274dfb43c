#pragma once

#include "client/tables/FishTables.h"

namespace Rivu {
// What the tables tell of fish: their kinds, payouts and tracks. The `kind` of a fish is its id in "ct_fish".
struct FishFacts {
	// A fish of a track.
	struct TrackFish {
		int kind;
		// From the start of the track until the fish comes into view.
		double enterSeconds;
		// From the start of the track until the fish has left.
		double leaveSeconds;
		// The row of the table "path" with the way that it swims.
		int pathId;
	};

	static Config::Fish::Type TypeOfFish(int kind) { return Config::fishes.At(kind).fishType; }
	static bool IsBoss(int kind) { return TypeOfFish(kind) == Config::Fish::BOSS; }
	// The name of a family in tasks, "golden" or "bomb"; empty for most fish.
	static const Text &Family(int kind) { return Config::fishes.At(kind).family; }
	static bool IsGolden(int kind) { return Family(kind) == "golden"; }
	// Possible payouts of a fish, in multiples of the shot, the lowest first.
	static const SharedList<int> &Multiples(int kind) { return Config::fishes.At(kind).scoreMultiples; }
	// The chance that a catch pays the next higher multiple instead, and then again the next.
	static constexpr double HIGHER_MULTIPLE_CHANCE = 1 / 3.;
	static double MeanMultiple(int kind);
	static bool IsTrack(const Text &name);
	// The fish of a track, in the order of their numbers.
	static const std::vector<TrackFish> &FishOfTrack(const Text &name);
};
}
