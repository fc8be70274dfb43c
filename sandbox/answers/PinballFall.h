#pragma once

#include "Json.h"
#include "Vec.h"

namespace Rivu {
// A ball that falls through the pinball's board as it would in truth, so no two falls are alike; and the record of it.
class PinballFall {
public:
	static constexpr int SLOTS = 5, BUCKETS = 11, PRIZES = 3;

	PinballFall(int slot, bool hasPrizes);

	int Bucket() const { return bucket; }
	// How often it has touched each prize.
	int Hits(int prize) const { return hits[size_t(prize)]; }
	// As the game reads it: all numbers begin with their lowest byte.
	Text Record() const;

private:
	struct Touch {
		int32_t type, index, frame;
	};
	bool Run(bool hasPrizes);

	int slot, bucket = 0, touchesOfWalls = 0;
	std::array<int, PRIZES> hits{};
	std::vector<Touch> touches;
	// Every 20 ms.
	std::vector<Vec2> way;
};
}
