#pragma once

#include "ViroModel.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/ways/WaysGameView.h"

namespace NS_SLOTS {
// Fortune Bowl as a whole: six purses lower a curtain before the choice between two games, wilds fill a bowl that hides jackpots.
class ViroGameView : public WaysGameView {
public:
	MachineModel &Model() override { return ViroModel::Inst(); }
	MachineSounds::Finder SoundFinder() const override { return GetAudioFile; }

private:
	void QueueWin() override;
	void ProcessFreeGame() override;
	void QueueScatters() override;
	void QueueFortuneSymbols() override;
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
	static Text GetAudioFile(const Text &name);
};
}
