#pragma once

#include "VudozOdiduduModel.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "client/slots/ways/WaysGameView.h"

namespace NS_SLOTS {
// Fruit Stand as a whole: fruit on 243 ways, and free games when a star stands on every reel.
class VudozOdiduduGameView : public WaysGameView {
public:
	MachineModel &Model() override { return VudozOdiduduModel::Inst(); }
	MachineSounds::Finder SoundFinder() const override { return GetAudioFile; }

private:
	void ProcessFreeGame() override;
	void QueueScatters() override;
	void QueueSwitch(SLOTS_SWITCH_GAME_TYPE effect, SLOTS_GAME_TYPES type) override;
	static Text GetAudioFile(const Text &name);
};
}
