/*
 * Writes fixed drawing orders and layers into renderers, on the first frame with a canvas or on
 * request.
 */
#include "Sorting.h"

namespace Rivu {
void UIRenderSorting::OnFrame()
{
	// The search is repeated in each frame until a canvas is found. After that, renderers added
	// later need a call of RenderSorting.
	if(_rootCanvas)
		return;
	_rootCanvas = node->FindAbove<Canvas>();
	RenderSorting();
}

void UIRenderSorting::RenderSorting()
{
	if(!_rootCanvas)
		return;
	RenderList.Clear();
	for(Ref<Renderer> renderer : node->FindAll<Renderer>(WITH_HIDDEN)) {
		// A canvas at order 10 with an offset of 5 puts all of them at 15.
		renderer->order = _rootCanvas->order + SortingOrderOffset;
		RenderList.Add(renderer);
	}
}

void OrderLayerSorting::Init()
{
	// Only the number of orders counts here; if it differs from the number of groups, no layer is
	// changed.
	if(orders.Size() != meshRenderers.Size())
		return;
	for(const auto &group : meshRenderers) {
		for(Ref<MeshRenderer> renderer : group) {
			if(renderer)
				renderer->sortingLayer = SortingLayer(SortingLayerID);
		}
	}
}

REFLECT(UIRenderSorting, Component)
{
	FIELDS(SortingOrderOffset);
	METHODS(RenderSorting);
}

REFLECT(OrderLayerSorting, Component)
{
	FIELDS(SortingLayerID, meshRenderers, orders);
	METHODS(Init);
}
}
