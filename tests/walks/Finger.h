#pragma once

#include "engine/scene/Node.h"

namespace Rivu {
class Walk;

// The finger of a walk's player. Like a player it opens drawers and scrolls lists to reach what it is to tap, and waits until a window that
// opens stands still.
class Finger {
public:
	explicit Finger(Walk &walk) : walk(walk) {}

	// Places are pixels from the lower left corner; nodes are named as in walks.
	void TapAt(Vec2 place);
	void Tap(const Text &what);
	// Taps twice within one long frame.
	void TapTwice(const Text &what);
	// Taps the place of the last tap, whatever node is there by now.
	void TapAgain() { TapAt(lastTap); }
	void TapUntil(const Text &what, const Text &end);
	void HoldUntil(const Text &place, const Text &end);
	void Drag(Vec2 from, Vec2 to, float seconds);
	void FollowFish(int kind, float seconds);
	void ScrollTo(const Text &what);

	static Vec2 MiddleOf(const Node &node);
	// The point at which a finger meets the node; none when another node lies `above`.
	static std::optional<Vec2> Reach(Ref<Node> node, Ref<Node> &above);

private:
	Vec2 WaitUntilAtRest(const Text &what);
	void BringIntoSight(const Text &what);
	void OpenDrawer(Ref<Node> node);

	Walk &walk;
	Vec2 lastTap;
};
}
