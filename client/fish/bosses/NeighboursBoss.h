#pragma once

#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/fishes/FishNode.h"
#include "client/ui/widgets/CountUpLabel.h"

namespace Rivu {
// A plate over the cannon of a neighbour who has caught a boss: who he is, and what the boss has brought him.
class NeighboursBoss : public SeatPrize {
public:
	// The count, and a look at the sum.
	static constexpr float SHOWN_SECONDS = 2.9f;
	// He is giddy for so many seconds, bursts, and his coins stream to the cannon.
	static void Burst(int seatId, const FishNode &fish, float afterSeconds);
	static void Tell(int seatId, int fishResId, int64_t coins);

	Ref<Image> face;
	Ref<LabelBase> winner;
	Ref<CountUpLabel> sum;
};
}
