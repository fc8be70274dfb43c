#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A point of a fish to aim at, with its marks. The marks stay upright and keep their size, whatever the fish does.
class FishAnchor : public Component {
public:
	// The player locks on the fish, a tournament counts it, or a task asks for it.
	enum Mark { LOCK, MATCH, TARGET, MARK_COUNT };

	// Keeps an existing mark. An animated ring shrinks onto the fish.
	void Set(Mark mark, bool isAnimated = false);
	void Clear(Mark mark);
	// A fish with several anchors shows its marks at one of them. `at` is the anchor's point of the table: below the buttons, a task's
	// arrow is left out.
	void ShowMark(bool isShown, Vec2 at);

	// The distance of the marks in front of the fish.
	float zDepth = 1;
	// How far the fish's body lies over its place on the way.
	Vec2 middle;
	// The scale of the marks.
	float size = 1;

private:
	// Rings turn all the time.
	void BeginRing(Ref<Node> mark, bool isAnimated) const;
	// Keeps the mark upright, that far above the anchor.
	void Place(Mark mark, bool isShown, float height);

	// The node of each Mark.
	std::array<Ref<Node>, MARK_COUNT> marks;
};
}
