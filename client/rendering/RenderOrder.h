// Windows, their particles and what lies between them are drawn as they stand in the tree: whoever
// is marked gets the next place in the drawing order, and the particles inside the places after it.
#pragma once

#include "MeshRenderer.h"

namespace Rivu {
// Marks a node whose place in the order is managed. Every window has one.
class SortingNode : public Component {
public:
	void OnStart() override;

	// A canvas that it gets takes touches as well.
	bool needTouch = false;
};

// Hands out the places, once a frame at most, and only when somebody has asked.
class SortingNodeManager : public Component {
public:
	void OnLateFrame() override;
	void Traversal(Ref<Node> root);
	// True when it is marked. A node may become another one when it gets a canvas.
	bool Handle(Ref<Node> &child);

	static inline bool needSorting = false;

private:
	int sortingOrder = 0;
	// For each node above the present one, whether it was marked.
	std::vector<bool> hierarchy;
};

// Lifts all that is drawn below its node above the nearest canvas, by so many places.
class UIRenderSorting : public Component {
public:
	void OnFrame() override;
	void RenderSorting();

	int SortingOrderOffset = 5;
	List<Ref<Renderer>> RenderList;

private:
	Ref<Canvas> _rootCanvas;
};

// Puts groups of models into one layer.
class OrderLayerSorting : public Component {
public:
	void Init();

	int SortingLayerID = 3;
	List<List<Ref<MeshRenderer>>> meshRenderers;
	List<Vec2> orders;
};
}
