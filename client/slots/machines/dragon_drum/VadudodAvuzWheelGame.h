#pragma once

#include "client/slots/games/WheelGame.h"

namespace NS_FORTUNE_DRUM {
using namespace NS_SLOTS;

// The wheel of Dragon Drum stops on the jackpot that the spin has already won.
class VadudodAvuzWheelGame : public WheelGame {
public:
	void OnRotateFinish() override;

	// The segments in their places, named after their jackpots.
	SharedList<Ref<Node>> segments;
	SharedList<Ref<Animator>> drums;

protected:
	void Spin() override;

private:
	Ref<Node> won;
};
}
