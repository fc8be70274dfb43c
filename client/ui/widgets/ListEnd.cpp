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
	const float hidden = edge == TOP ? visible.top : edge == RIGHT ? below.x : below.y;
	node->Get<Image>()->color.a = clamp(hidden / FADE_DISTANCE, 0.f, 1.f);
}

REFLECT(ListEnd, Component) { FIELDS(edge); }
}
