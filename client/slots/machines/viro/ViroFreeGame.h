// The free games: two counters stand above the reels, and what is in the purses flies there.
#pragma once

#include "ReelGame.h"
#include "RollingNumber.h"

namespace NS_SLOTS {
class ViroFreeGame : public ReelGame {
public:
	void OnCreate() override;
	void OnDestroy() override;
	void OnEventShowWinScatterAnim(Args) { ShowSymbolReward(Model().Scatter(), "EFFECT_SCATTER_REWARD"); }

	// What the purses had that brought the free games, and what has come in these.
	Ref<RollingNumber> label1, label2;
	// What flies there.
	Ref<Node> trail;

private:
	float ShowAfterStop() override;
	Routine CountFirst();
	Routine CountGreen();
	Routine SetLabelMultiple(int code, Ref<RollingNumber> label);
};
}
