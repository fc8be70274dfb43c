/*
 * Numbers marked nodes, and particles below them, in the order of the tree. A request only sets a
 * flag; OnLateFrame then walks the tree from the canvas, parents before children, and starts again
 * at 1. A marked node without a renderer gets a canvas of its own to carry the number.
 */
#include "SortingNode.h"

#include "client/View.h"
#include "engine/anim/ParticleSystem.h"

using namespace std;

namespace Rivu {
namespace {
	// Messages lie above all windows, with everything that belongs to them.
	SortingLayer LayerOf(Ref<Node> part)
	{
		while(part && part->name != "message_box")
			part = part->Parent();
		return part ? MESSAGE_BOX_LAYER : POPUP_LAYER;
	}
}

void SortingNode::OnStart() { SortingNodeManager::RequestSorting(); }

void SortingNodeManager::OnLateFrame()
{
	// Cleared before the walk, so a request made during it counts for the next frame.
	if(!exchange(needSorting, false))
		return;
	sortingOrder = 1;
	hierarchy.clear();
	if(Ref<Node> canvas = FindByName("Canvas"))
		Traversal(canvas);
}

void SortingNodeManager::Traversal(Ref<Node> root)
{
	// Handle runs before its result is added, so hierarchy then holds only the nodes above.
	hierarchy.push_back(Handle(root));
	for(int i = 0, count = root->ChildCount(); i < count && i < root->ChildCount(); ++i)
		Traversal(root->Child(i));
	hierarchy.pop_back();
}

bool SortingNodeManager::Handle(Ref<Node> child)
{
	Ref<SortingNode> mark = child->Get<SortingNode>();
	Ref<Renderer> renderer;
	if(mark)
		renderer = child->Get<Renderer>();
	else if(ranges::find(hierarchy, true) != hierarchy.end())
		renderer = child->Get<ParticleSystem>();

	if(renderer) {
		renderer->sortingLayer = LayerOf(child);
		renderer->order = sortingOrder++;
	}
	else if(mark) {
		Ref<Canvas> canvas = child->GetOrAdd<Canvas>();
		canvas->overrideSorting = true;
		canvas->sortingLayer = LayerOf(child);
		canvas->order = sortingOrder++;
		if(mark->needTouch)
			child->GetOrAdd<TouchReceiver>();
	}

	return bool(mark);
}

REFLECT(SortingNode, Component) { FIELDS(needTouch); }
REFLECT(SortingNodeManager, Component) {}
}
