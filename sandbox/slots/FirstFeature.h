#pragma once

#include "MachineArchive.h"

namespace Rivu {
// A player who is new to a machine meets its feature within the first fifteen spins, once in a life.
class FirstFeature {
public:
	bool IsPending() const { return !hasMetFeature; }
	void MarkMet() { hasMetFeature = true; }

	// The count holds for the bets staked so far: with a higher one it begins anew.
	void CountSpin(int64_t bet)
	{
		if(bet * spins > staked)
			spins = staked = 0;
		++spins;
		staked += bet;
	}

	// The chance that the current spin brings the feature.
	double Chance() const
	{
		constexpr int FIRST_SPIN = 8, LAST_SPIN = 15;
		return spins < FIRST_SPIN ? 0 : 1. / double(std::max<int64_t>(LAST_SPIN + 1 - spins, 1));
	}

	void Serialize(MachineArchive &archive) { archive("firstSpins", spins)("firstStaked", staked)("hasMetFeature", hasMetFeature); }

private:
	// The spins until the feature, and what they have cost.
	int64_t spins = 0, staked = 0;
	bool hasMetFeature = false;
};
}
