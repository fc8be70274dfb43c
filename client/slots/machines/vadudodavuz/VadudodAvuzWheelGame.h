// The wheel shows what the spin has already won.
#pragma once

#include "LineWheelGame.h"

namespace NS_SLOTS {
class VadudodAvuzWheelGame : public LineWheelGame {
public:
	void OnBtnSpin() override;

	// Each turned to its place, and named after its jackpot.
	List<Ref<Node>> segments;
};

class VadudodAvuzWinJackpot : public LineWinJackpot {};
}
