#pragma once

#include "client/slots/games/ReelGame.h"

namespace NS_SLOTS {
// The reels of Dragon Tide, on which coins count as well as pearls. Before the free games their dragon comes out of the sea.
class DuduvidUvudovaNormalGameWindow : public ReelGame {
public:
	void OnShowGetBonusGameEffect();
	void OnStopSpin() override;

private:
	void OnColumnBounce(int column) override;
	void EndCelebration() override;
	// The dragon swims up, rises and breathes fire.
	Routine ShowGetFeeGameBossEffect();
	void EndDragon();

	// The dragon, while it is shown.
	Ref<Node> dragon;
};

// The free games. Their scroll tells how many are left, and what the wilds multiply.
class DuduvidUvudovaFreeGameWindow : public DuduvidUvudovaNormalGameWindow {
public:
	void OnStart() override;
	void ShowGamesLeft();

	// The free games that are left.
	Ref<LabelBase> FreeNum;
	// The two multipliers of wilds.
	Ref<LabelBase> WildNum1, WildNum2;
};
}
