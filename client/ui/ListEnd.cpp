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
	const float below = list->content->Size().y - list->VisiblePart().bottom;
	node->Get<Image>()->color.a = clamp(below / FADE_DISTANCE, 0.f, 1.f);
}

REFLECT(ListEnd, Component) {}
}
