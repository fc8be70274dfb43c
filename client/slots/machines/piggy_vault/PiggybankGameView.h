#pragma once

#include "PiggybankModel.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/lines/LineGameView.h"

namespace NS_PIGGYBANK {
// Piggy Vault as a whole: three banks let the player choose between free games and pigs, six pigs bring their game by themselves.
class PiggybankGameView : public LineGameView {
public:
	MachineModel &Model() override { return PiggybankModel::Inst(); }
	MachineSounds::Finder SoundFinder() const override { return GetAudioFile; }
	Text AudioBundle() const override { return "pig_audio"; }

private:
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
	static Text GetAudioFile(const Text &name);
};
}
