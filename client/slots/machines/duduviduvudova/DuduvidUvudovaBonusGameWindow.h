// Fifteen reels that hold their coins. In the end a bolt from each of them strikes the sum.
#pragma once

#include "HoldGame.h"
#include "LightningEffectMgr.h"

namespace NS_SLOTS {
class DuduvidUvudovaBonusGameWindow : public HoldGame {
public:
	void OnCreate() override;
	void OnBonusFrameEffect(Args);
	void OnBonusLightningEffect(Args) { Run(&DuduvidUvudovaBonusGameWindow::PayOut); }

	// Shown above the reels in turn: the spins left, a notice that all are played, and the sum.
	Ref<Node> Remain, Complete, Score;
	Ref<LightningEffectMgr> lightnings;

private:
	bool IsHeld(int reel) const override;
	void OnCatch(int reel) override;
	Routine ShowAfterStop() override;
	void SendToSum(int reel, float seconds) override;
};
}
