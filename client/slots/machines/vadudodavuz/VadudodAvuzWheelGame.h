// The wheel shows what the spin has already won.
#pragma once

#include "WheelGame.h"

namespace NS_FORTUNE_DRUM {
using namespace NS_SLOTS;

class VadudodAvuzWheelGame : public WheelGame {
public:
	void OnBtnSpin() override;

	// Each turned to its place, and named after its jackpot.
	List<Ref<Node>> segments;
};

class VadudodAvuzWinJackpot : public WinJackpot {};
}
