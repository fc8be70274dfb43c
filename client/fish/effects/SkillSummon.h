#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A light flies from the summoner's seat to the start of the fish's path, where the first fish grows out of it.
class SkillSummon : public Component {
public:
	void OnSummon(const FishSummoned &summoned);
	void OnFishNew(const FishBorn &born);

private:
	// Paths on which a summoned fish has yet to appear.
	std::vector<int> summonPathList;
};
}
