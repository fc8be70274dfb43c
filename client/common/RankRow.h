#pragma once

#include "Component.h"

namespace Rivu {
// Somebody in a list of the best.
struct Ranked {
	int32_t rank = 0;
	Text name, headUrl;
	int32_t vip = 0, level = 0;
	// What the list is about.
	int64_t value = 0;
	bool isMe = false;
};

// A place: the first three have medals. -1 is none yet.
class ActivityRank : public Component {
public:
	void SetRank(int32_t place);

	Ref<Image> medal;
	Ref<Label> rank;
	Ref<Node> outRank;
};

// A row of such a list, whatever it is about: the piece `rank_row`. What a list does not tell its template leaves out.
class RankRow : public ActivityRank {
public:
	void Show(const Ranked &who);

	Ref<Image> photo, icon;
	Ref<Node> crown, vip, own;
	Ref<Label> name, level, value;
};
}
