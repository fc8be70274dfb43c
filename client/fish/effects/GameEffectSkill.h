#pragma once

#include "Component.h"

namespace Rivu {
// Effects and sounds of the skills, except for SkillSummon.
class GameEffectSkill : public Component {
public:
	void OnLockSwitched(Args args);
	void OnFurySwitched(Args args);
	void OnPlayerLeave(Args args);
	void OnFreeze(Args);
	void OnUnfreeze(Args);
};
}
