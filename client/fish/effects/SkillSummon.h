#pragma once

#include "Component.h"

namespace Rivu {
// A light flies from the summoner's seat to the start of the fish's path, where the first fish grows out of it.
class SkillSummon : public Component {
public:
	void OnSummon(Args args);
	void OnFishNew(Args args);

private:
	// Paths on which a summoned fish has yet to appear.
	std::deque<int> summonPathList;
};
}
