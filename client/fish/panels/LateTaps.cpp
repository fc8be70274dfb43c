/*
 * Switches its node on and calls End one second later.
 */
#include "LateTaps.h"

#include "View.h"

namespace Rivu {
void LateTaps::Begin()
{
	constexpr float COVER_SECONDS = 1;
	node->SetActive(true);
	CallOnceIn(&LateTaps::End, COVER_SECONDS);
}

REFLECT(LateTaps, Component) {}
}
