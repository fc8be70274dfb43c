// The reels, on which coins count as well as pearls. Before the free games their dragon comes out of the sea.
#pragma once

#include "ReelGame.h"

namespace NS_SLOTS {
class DuduvidUvudovaNormalGameWindow : public ReelGame {
public:
	void OnShowGetFreeGameEffect(Args) override;
	void OnShowGetBonusGameEffect(Args);
	void OnStartSpin(Args args) override;
	void OnStopSpin(Args args) override;

private:
	void OnColumnBounce(int column) override;
	void AfterSymbolReward() override;
	void ShowGetFeeGameBossEffect();
	void EndBoss();

	int coinReels = 0;
	bool bringsBoss = false;
	Ref<Node> boss;
};
}
