#pragma once

#include "ZivezaRevodModel.h"
#include "client/slots/games/MachineView.h"

namespace NS_DRAGON_DANCE {
// Dragon Dance as a whole: three dragons bring free games, six firecrackers a game of their own.
class ZivezaRevodGameView : public MachineView {
public:
	MachineModel &Model() override { return ZivezaRevodModel::Inst(); }
	MachineSounds::Finder SoundFinder() const override { return ZivezaRevodDefine::GetAudioFile; }

private:
	void QueueBonusPayOut() override;
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
};
}
