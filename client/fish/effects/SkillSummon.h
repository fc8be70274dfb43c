#pragma once

#include "Component.h"

namespace Rivu {
// A light flies from the seat that has summoned to where the fish will come; the first of them grows out of it.
class SkillSummon : public Component {
public:
	void OnSummon(Args args);
	void OnFishNew(Args args);

private:
	// The ways on which somebody is still awaited.
	std::deque<int> summonPathList;
};

// What is to be seen and heard of the other skills.
class GameEffectSkill : public Component {
public:
	void OnSetLockStat(Args args);
	void OnSetFuryStat(Args args);
	void OnPlayerLeave(Args args);
	void OnFreeze(Args);
	void OnUnfreeze(Args);
};
}
