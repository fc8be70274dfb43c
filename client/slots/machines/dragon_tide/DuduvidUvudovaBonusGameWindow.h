#pragma once

#include "LightningEffectMgr.h"
#include "client/slots/games/HoldGame.h"

namespace NS_SLOTS {
// Dragon Tide's fifteen reels that hold their coins. In the end a bolt from each of them strikes the sum.
class DuduvidUvudovaBonusGameWindow : public HoldGame {
public:
	void OnCreate() override;
	void OnBonusFrameEffect();
	void OnBonusLightningEffect() { Run(&DuduvidUvudovaBonusGameWindow::PayOut); }

	// Shown one after the other above the reels, in this order.
	Ref<Node> spinsPanel, completePanel, sumPanel;
	Ref<LightningEffectMgr> bolts;

private:
	bool IsHeld(int cell) const override;
	void OnCatch(int cell) override;
	Routine ShowAfterStop() override;
	void SendToSum(int cell, float seconds) override;
	std::optional<Jackpot> JackpotAt(int cell) const override;
};
}
