#pragma once

#include "ZavovizivavModel.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/ways/WaysGameView.h"

namespace NS_SLOTS {
// Moon Rabbit as a whole: moons bring free games that the player chooses, a full bowl the fortune game.
class ZavovizivavGameView : public WaysGameView {
public:
	MachineModel &Model() override { return ZavovizivavModel::Inst(); }
	MachineSounds::Finder SoundFinder() const override { return ZavovizivavDefine::GetAudioFile; }

private:
	void QueueWin() override;
	void QueueScatters() override;
	void QueueFortuneSymbols() override { Queue(ZAVOVIZIVAV_EVENT_TYPE::EVT_TRIGGER_FORTUNE_GAME); }
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
};
}
