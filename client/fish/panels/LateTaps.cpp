#include "LateTaps.h"

#include "View.h"

namespace Rivu {
void LateTaps::Begin()
{
	constexpr float SECONDS = 1;
	node->SetActive(true);
	CallIn(&LateTaps::End, SECONDS);
}

REFLECT(LateTaps, Component) {}
}
