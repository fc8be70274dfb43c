#pragma once

#include "client/slots/games/ReelGame.h"
#include "client/ui/widgets/CountUpLabel.h"

namespace NS_SLOTS {
// The free games of Fortune Bowl. The numbers of the purses fly to two counters above the reels.
class ViroFreeGame : public ReelGame {
public:
	void OnCreate() override;
	void OnEventShowWinScatterAnim() { CelebrateSymbols(Model().ScatterCode(), "EFFECT_SCATTER_REWARD"); }

	// The sum of the purses that won the free games.
	Ref<CountUpLabel> label1;
	// The sum of the purses that came since.
	Ref<CountUpLabel> label2;
	// Flies to a counter.
	Ref<Node> trail;

private:
	Routine ShowAfterStop() override;
	Routine CountFirstPurses();
	// Adds the numbers of all purses of this kind to a counter, one after the other.
	Routine SetLabelMultiple(int code, Ref<CountUpLabel> label);
};
}
