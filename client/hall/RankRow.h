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

// A row of such a list, whatever it is about: the piece `rank_row`. The first three have medals; what a list does not tell
// its template leaves out.
class RankRow : public Component {
public:
	void Show(const Ranked &who);

	Ref<Image> medal, photo, icon;
	Ref<Node> crown, vip, own;
	Ref<Label> rank, name, level, value;
};
}
