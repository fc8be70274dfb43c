#include "StretchToScreen.h"

#include "Screen.h"

using namespace std;

namespace Rivu {
void StretchToScreen::OnLayout()
{
	if(!own)
		own = node->localScale;
	Vec2 room = Screen::Units();
	node->localScale = {drawn.x > 0 ? max(own->x, room.x / drawn.x) : own->x, drawn.y > 0 ? max(own->y, room.y / drawn.y) : own->y, own->z};
}

REFLECT(StretchToScreen, Component) { FIELDS(drawn); }
}
