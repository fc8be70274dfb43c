/*
 * Enlarges a node from its remembered first scale, so repeated layouts do not add up: 1656 units
 * over a drawn 1380 need at least 1.2.
 */
#include "StretchToScreen.h"

#include "engine/system/Screen.h"

using namespace std;

namespace Rivu {
void StretchToScreen::OnLayout()
{
	if(!templateScale)
		templateScale = node->localScale;
	const Vec2 screen = Screen::Units();
	Vec3 scale = *templateScale;
	if(drawnSize.x > 0)
		scale.x = max(scale.x, screen.x / drawnSize.x);
	if(drawnSize.y > 0)
		scale.y = max(scale.y, screen.y / drawnSize.y);
	node->localScale = scale;
}

REFLECT(StretchToScreen, Component) { FIELDS(drawnSize); }
}
