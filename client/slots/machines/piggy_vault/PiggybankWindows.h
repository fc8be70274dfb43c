// The windows between Piggy Vault's games.
#pragma once

#include "client/slots/framework/SlotsGameRule.h"
#include "client/slots/games/FreeChooser.h"

namespace NS_PIGGYBANK {
using namespace NS_SLOTS;

// The choice between free games and the pigs. The banks decide how many.
class PiggybankSelectGameType : public FreeChooser {
public:
	void OnStart() override;
	void onBtnClickFree() { Choose(FREE); }
	void onBtnClickBonus() { Choose(PIGS); }

	Ref<LabelBase> freeSpins, pigSpins;

private:
	enum { FREE = 1, PIGS };
	void SendRequest(int choice) override;
	Routine ShowChoice(int choice) override;
};

class PiggybankRule : public GameRule {};

// The win of the free games, and how many there were.
class PiggybankSettlementFree : public SlotsActionWindow {
public:
	void OnStart() override;

	Ref<LabelBase> spinCnt;
};

class PiggybankSettlementBonus : public SlotsActionWindow {};
class PiggybankExtraFree : public SlotsActionWindow {};
class PiggybankTransToBonus : public SlotsActionWindow {};

// A pig that fills the screen and bursts: behind it the games change.
class PiggybankBonusExplode : public SlotsActionWindow {};
}
