#pragma once

#include "PiggybankEffects.h"
#include "client/slots/games/SlotsRollConfig.h"
#include "client/slots/lines/LineEffectMgr.h"

namespace NS_PIGGYBANK {
// The reels of Piggy Vault. In free games a big wild that shows only a part slides until it covers its reel.
class PiggybankNormalGame : public ReelGame {
public:
	void OnShowGetBonusGameEffect();

private:
	void OnColumnBounce(int column) override;
};

// The free games, in which big wilds slide.
class PiggybankFreeGame : public PiggybankNormalGame {
public:
	// Slides the big wilds, those with the same way together.
	Routine ShowAfterStop() override;
};

// The reels, their cells and their rhythm, as templates name them.
class PiggybankColumn : public SlotsController {};
class PiggybankCell : public ReelSymbol {};
class PiggybankRollConfig : public SlotsRollConfig {};

// A big wild that wins pours out coins.
class PiggybankWinLines : public LineEffectMgr {
public:
	void ShowWins(MachineModel &model, const std::vector<MachineModel::Win> &lines) override;
	void HideWinEffect() override;

	Ref<PiggybankEffectLayer> layer;
};
}
