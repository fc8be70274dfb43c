// Fifteen reels that hold their coins. In the end a bolt from each of them strikes the sum.
#pragma once

#include "HoldGame.h"
#include "SlotsEffect.h"

namespace NS_SLOTS {
class DuduvidUvudovaBonusGameWindow : public HoldGame {
public:
	void OnCreate() override;
	void OnBonusFrameEffect(Args);
	void OnBonusLightningEffect(Args) { Run(&DuduvidUvudovaBonusGameWindow::PayCoins); }

	// Above the reels: how many spins are left, then the sum.
	Ref<Node> Remain, Score;
	Ref<LightningEffect> bolt;

private:
	bool IsHeld(int reel) const override;
	void OnCatch(int reel) override;
	void Strike(int reel, float seconds) override;
	Routine PayCoins();
};
}
