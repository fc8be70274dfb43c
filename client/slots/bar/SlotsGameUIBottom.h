#pragma once

#include "SlotsGameUIBottomBet.h"
#include "SlotsGameUIBottomSpin.h"
#include "client/slots/framework/SlotsBarEvents.h"

namespace NS_SLOTS {
// The bar below every machine. It follows the status of the spin, and controls the machine only by events: "evt_start_spin",
// and "evt_stop_spin" when the player presses STOP.
class SlotsGameUIBottom : public Component {
public:
	void OnStart() override;
	void FollowGameType();
	void OnEventGameStatusChanged();
	void OnStateIsStale();
	void OnLevelUp();
	// Spins are held while something else needs the player's attention.
	void OnLockSpin() { spinScript->Hold(); }
	void OnUnlockSpin() { spinScript->Release(); }
	void OnPausesChosen(const SpinPauses &chosen) { pauses = chosen; }
	// Flies an extra free spin from the given place to the counter.
	void OnExtraSpin(Vec3 from);

	Ref<SlotsGameUIBottomBet> betScript;
	Ref<SlotsGameUIBottomSpin> spinScript;
	// The counter of free spins, to which extra ones fly.
	Ref<Node> Go_specialLeft;

private:
	void FollowStatus();

	SpinPauses pauses;
	// After a failed spin the player has to press SPIN again.
	bool hasFailed = false;
	// In game time; none before the first spin.
	std::optional<double> lastStatusTime;
};
}
