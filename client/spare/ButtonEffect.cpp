/*
 * Eases the node to the requested scale in about 0.17 seconds.
 */
#include "ButtonEffect.h"

#include "client/View.h"

namespace Rivu {
void ButtonEffect::ScaleTo(float scale)
{
	constexpr float SCALE_SECONDS = 5 / 30.f;
	RunAction(node, Rivu::ScaleTo(SCALE_SECONDS, scale));
}

REFLECT(ButtonEffect, Component) {}
}
