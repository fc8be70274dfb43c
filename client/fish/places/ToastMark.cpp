/*
 * Every frame puts the node at the lower edge or back at its home, switching anchor and offset
 * together.
 */
#include "ToastMark.h"

#include "client/View.h"
#include "client/fish/table/SeaDusk.h"

namespace Rivu {
void ToastMark::OnFrame()
{
	constexpr float ABOVE_LOWER_EDGE = 24;
	const bool isCovered = SeaDusk::IsCovered();
	node->anchorMin.y = node->anchorMax.y = isCovered ? 0 : 1;
	node->localPos.y = isCovered ? ABOVE_LOWER_EDGE : home;
}

REFLECT(ToastMark, Component) {}
}
