/*
 * Fades a list's edge image by how much content is still hidden beyond it.
 */
#include "ListEnd.h"

#include "View.h"

using namespace std;

namespace Rivu {
void ListEnd::OnFrame()
{
	constexpr float FADE_DISTANCE = 30;
	Ref<ScrollView> list = node->FindAbove<ScrollView>();
	if(!list)
		return;
	const Rect visible = list->VisiblePart();
	const float hidden = isUpper ? visible.top : list->content->Size().y - visible.bottom;
	// With 15 units hidden the edge is half opaque; from 30 on, fully.
	node->Get<Image>()->color.a = clamp(hidden / FADE_DISTANCE, 0.f, 1.f);
}

REFLECT(ListEnd, Component) { FIELDS(isUpper); }
}
