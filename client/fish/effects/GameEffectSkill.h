#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Effects and sounds of the skills, except for SkillSummon.
class GameEffectSkill : public Component {
public:
	void OnLockSwitched(const LockSwitched &lock);
	void OnFurySwitched(const FurySwitched &fury);
	void OnPlayerLeave(const PlayerLeft &player);
	void OnFreeze(Args);
	void OnUnfreeze(Args);

private:
	// A seat has one sign: that of a fury, else that of a lock.
	static void ShowSign(int seatId);
};
}
