#include "StretchToScreen.h"

#include "Screen.h"

using namespace std;

namespace Rivu {
void StretchToScreen::OnLayout()
{
	if(!minScale)
		minScale = node->localScale;
	const Vec2 screen = Screen::Units();
	Vec3 scale = *minScale;
	if(drawn.x > 0)
		scale.x = max(scale.x, screen.x / drawn.x);
	if(drawn.y > 0)
		scale.y = max(scale.y, screen.y / drawn.y);
	node->localScale = scale;
}

REFLECT(StretchToScreen, Component) { FIELDS(drawn); }
}
