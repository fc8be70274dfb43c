#pragma once

#include "Component.h"

namespace Rivu {
// A point of a fish that can be aimed at, and the marks that stand there. They keep upright and their own size,
// whatever the fish does.
class FishAnchor : public Component {
public:
	enum Mark { LOCK, MATCH, TARGET };

	// One that is there stays as it is. An animated one comes down on the fish.
	void Set(Mark mark, bool isAnim = false);
	void Clear(Mark mark);
	// Of several anchors one shows its marks.
	void ShowMark(bool isShown);

	// How far before the fish they float, and how large they are.
	float zDepth = 1;
	float size = 1;

private:
	std::array<Ref<Node>, 3> marks;
};
}
