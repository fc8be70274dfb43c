#pragma once

#include "WheelGame.h"

namespace NS_FORTUNE_DRUM {
using namespace NS_SLOTS;

// The wheel of Dragon Drum stops on the jackpot that the spin has already won.
class VadudodAvuzWheelGame : public WheelGame {
public:
	// The segments in their places, named after their jackpots.
	List<Ref<Node>> segments;

protected:
	void Spin() override;
};
}
