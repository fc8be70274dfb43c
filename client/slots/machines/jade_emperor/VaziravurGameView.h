#pragma once

#include "VaziravurModel.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/lines/LineGameView.h"

namespace NS_VAZIRAVUR {
// Jade Emperor as a whole: three gates bring free games, six coins the hold game.
class VaziravurGameView : public LineGameView {
public:
	MachineModel &Model() override { return VaziravurModel::Inst(); }
	MachineSounds::Finder SoundFinder() const override { return GetAudioFile; }

private:
	void QueueBonusPayOut() override;
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
	static Text GetAudioFile(const Text &name);
};
}
