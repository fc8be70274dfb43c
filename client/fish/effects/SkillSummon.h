#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A light flies from the summoner's seat to the start of the fish's path, where the first fish grows out of a gate of light.
class SkillSummon : public Component {
public:
	void OnSummon(const FishSummoned &summoned);
	void OnFishNew(const FishBorn &born);

private:
	static void KeepPlaceFree(Vec2 at);

	// A fish that has yet to appear.
	struct Summoned {
		int pathId;
		int seatId;
	};

	std::vector<Summoned> summonPathList;
};
}
