// Draws windows, their particles and everything between in the order of the tree: each marked node gets the next position in the drawing
// order, and the particles inside get the positions after it.
#pragma once

#include "engine/ui/MeshRenderer.h"

namespace Rivu {
// Marks a node whose drawing order is managed. Every window has one.
class SortingNode : public Component {
public:
	void OnStart() override;

	// Whether the node's canvas takes touches.
	bool needTouch = false;
};

// Assigns the positions, at most once a frame and only on request.
class SortingNodeManager : public Component {
public:
	void OnLateFrame() override;
	void Traversal(Ref<Node> root);
	// Gives the next position to a marked node, and to particles below one. Returns whether the node is marked.
	bool Handle(Ref<Node> child);

	// Call this when nodes have changed their places.
	static void RequestSorting() { needSorting = true; }

private:
	static inline bool needSorting = false;
	int sortingOrder = 0;
	// Whether each node above the current one is marked.
	std::vector<bool> hierarchy;
};
}
