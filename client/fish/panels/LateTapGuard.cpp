/*
 * Switches its node on and has it switched off one second later.
 */
#include "LateTapGuard.h"

#include "client/View.h"

namespace Rivu {
void LateTapGuard::Begin()
{
	constexpr float COVER_SECONDS = 1;
	node->SetActive(true);
	CallOnceIn(&LateTapGuard::End, COVER_SECONDS);
}

REFLECT(LateTapGuard, Component) {}
}
