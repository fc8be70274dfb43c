#pragma once

#include "LineGameView.h"
#include "PiggybankModel.h"
#include "SlotsGameTypes.h"

namespace NS_PIGGYBANK {
// Piggy Vault as a whole: three banks let the player choose between free games and pigs, six pigs bring their game by themselves.
class PiggybankGameView : public LineGameView {
public:
	MachineModel &Model() override { return PiggybankModel::Inst(); }

private:
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
};
}
