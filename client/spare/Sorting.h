// Drawing orders that a template fixes. Windows have client/rendering/SortingNode.h.
#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/MeshRenderer.h"

namespace Rivu {
// Draws everything below its node in front of the nearest canvas, by a fixed number of positions.
class UIRenderSorting : public Component {
public:
	void OnFrame() override;
	void RenderSorting();

	int SortingOrderOffset = 5;
	SharedList<Ref<Renderer>> RenderList;

private:
	Ref<Canvas> _rootCanvas;
};

// Puts groups of models into one layer.
class OrderLayerSorting : public Component {
public:
	void Init();

	int SortingLayerID = 3;
	SharedList<SharedList<Ref<MeshRenderer>>> meshRenderers;
	SharedList<Vec2> orders;
};
}
