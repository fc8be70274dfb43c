#pragma once

#include "VadudodAvuzModel.h"
#include "client/slots/games/MachineView.h"

namespace NS_FORTUNE_DRUM {
// Dragon Drum as a whole: its drums bring coins, free games, or a wheel that gives a jackpot.
class VadudodAvuzGameView : public MachineView {
public:
	MachineModel &Model() override { return VadudodAvuzModel::Inst(); }
	MachineSounds::Finder SoundFinder() const override { return VadudodAvuzDefine::GetAudioFile; }
	void OnStart() override;

private:
	void ProcessNormalGame() override;
	void ProcessFreeGame() override;
	void QueueFreeEnd() override;
	void SwitchToGame(SLOTS_GAME_TYPES type) override;
	Text WindowFor(SLOTS_SWITCH_GAME_TYPE effect) const override;
	void QueueRewards();
	void QueueWheel();
};
}
