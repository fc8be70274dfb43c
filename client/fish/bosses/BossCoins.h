#pragma once

#include "client/fish/effects/FlyingCoins.h"

namespace Rivu {
// How coins come to a boss's panel: out of him, out of the sky, or in a ring round him.
enum class CoinWay { FOUNTAIN, RAIN, RING };

// A second of such coins.
class BossCoins {
public:
	// The middle of the panel, and the upper right corner of the screen, as the coins see them.
	Vec2 panel, corner;

	void Send(FlyingCoins &coins, CoinWay way) const;

private:
	struct Flight {
		Vec2 from;
		std::vector<FlyingCoins::Leg> legs;
	};

	// `side` is -1 for coins that come from the left, and 1 for the others.
	Flight Rise(float side) const;
	Flight Fall(float side) const;
	Flight Circle(float side) const;
	// The last leg: behind the panel.
	FlyingCoins::Leg Land(float side, float seconds) const;
};
}
