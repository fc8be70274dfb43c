/*
 * Sets the opacity of the edge each frame from the length of content still hidden behind it.
 * Without a list above the node, nothing changes.
 */
#include "ListEnd.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
void ListEnd::OnFrame()
{
	constexpr float FADE_DISTANCE = 30;
	Ref<ScrollView> list = node->FindAbove<ScrollView>();
	if(!list)
		return;
	const Rect visible = list->VisiblePart();
	const Vec2 below = list->content->WholeSize() - Vec2{visible.right, visible.bottom};
	// By Edge.
	const float hiddenBehind[] = {below.y, visible.top, below.x};
	// With 15 hidden the edge is half opaque, from 30 on fully. The array's order has to match the
	// enum.
	node->Get<Image>()->color.a = clamp(hiddenBehind[edge] / FADE_DISTANCE, 0.f, 1.f);
}

REFLECT(ListEnd, Component) { FIELDS(edge); }
}
