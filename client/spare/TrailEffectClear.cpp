/*
 * Empties the node's trail whenever the component is switched on or off.
 */
#include "TrailEffectClear.h"

#include "engine/anim/Trail.h"

namespace Rivu {
void TrailEffectClear::OnCreate() { _trailRender = node->Get<Trail>(); }

void TrailEffectClear::Clear()
{
	if(_trailRender)
		_trailRender->Clear();
}

REFLECT(TrailEffectClear, Component) {}
}
