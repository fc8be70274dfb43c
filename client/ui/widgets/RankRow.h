#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A player in a ranking.
struct RankedPlayer {
	int rank = 0;
	Text name, headUrl;
	int vip = 0, level = 0;
	// The score that the ranking compares.
	int64_t value = 0;
	bool isMe = false;
};

// A rank: the first three have medals. Below 1, the player has none.
class ActivityRank : public Component {
public:
	void SetRank(int position);

	Ref<Image> medal;
	Ref<Label> rank;
	Ref<Node> outRank;
};

// A row of any ranking, from the template `rank_row`. A template leaves out the fields that its ranking lacks.
class RankRow : public ActivityRank {
public:
	void Show(const RankedPlayer &player);

	Ref<Image> photo, icon;
	// `crown` marks the first, `own` the player's own row.
	Ref<Node> crown, vip, own;
	Ref<Label> name, level, value;
};
}
