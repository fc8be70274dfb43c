#pragma once

#include "DuduvidUvudovaModel.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/ways/WaysGameView.h"

namespace NS_SLOTS {
// Dragon Tide as a whole: three pearls bring free games that the player chooses, six coins the hold game.
class DuduvidUvudovaGameView : public WaysGameView {
public:
	MachineModel &Model() override { return DuduvidUvudovaModel::Inst(); }
	MachineSounds::Finder SoundFinder() const override { return GetAudioFile; }

private:
	void QueueScatters() override;
	void QueueBonusSymbols() override { Queue(EASTERN_FORTUNE_EVENT_TYPE::EVT_GET_BONUS_GAME_EFFECT); }
	void QueueBonusPayOut() override;
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
	static Text GetAudioFile(const Text &name);
};
}
