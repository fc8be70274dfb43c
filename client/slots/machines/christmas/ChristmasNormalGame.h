// The reels below the candies.
#pragma once

#include "ChristmasCandyEffectMgr.h"
#include "LineNormalGame.h"

namespace NS_SLOTS {
class ChristmasNormalGame : public LineNormalGame {
public:
	void OnCreate() override;
	void SetupResult() override;

	Ref<ChristmasCandyEffectMgr> CandyRoot;
};
}
