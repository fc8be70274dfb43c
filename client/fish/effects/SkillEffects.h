#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Keeps the signs of lock and fury at the seats, and shows the ice of a frozen table. SkillSummon shows the summons.
class SkillEffects : public Component {
public:
	void OnLockSwitched(const LockSwitched &lock);
	void OnFurySwitched(const FurySwitched &fury);
	void OnPlayerLeave(const PlayerLeft &player);
	void OnFreeze();
	void OnUnfreeze();

private:
	// A seat has one sign: that of a fury, else that of a lock.
	static void UpdateSeatSign(int seatId);
};
}
