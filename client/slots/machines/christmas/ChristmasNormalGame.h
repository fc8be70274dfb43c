// The reels below the candies.
#pragma once

#include "ChristmasCandyEffectMgr.h"
#include "ReelGame.h"

namespace NS_SLOTS {
class ChristmasNormalGame : public ReelGame {
public:
	// Creates the candies after the base's own set-up, then draws the first ones.
	void OnCreate() override;
	void SetupResult() override;

	Ref<ChristmasCandyEffectMgr> CandyRoot;
};
}
