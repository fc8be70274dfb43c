// The reels below the candies. Three gifts shake all candies down.
#pragma once

#include "ChristmasCandyEffectMgr.h"
#include "LineNormalGame.h"

namespace NS_SLOTS {
class ChristmasNormalGame : public LineNormalGame {
public:
	void OnCreate() override;
	void SetupResult() override;
	float ShowAfterStop() override;

	Ref<ChristmasCandyEffectMgr> CandyRoot;
	// Flies from a candy to the sum of all.
	Ref<Node> trail;

private:
	Routine ShakeDown();
};
}
