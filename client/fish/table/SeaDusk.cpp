#include "SeaDusk.h"

#include "engine/render/Painter.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
void SeaDusk::OnDraw(Painter &painter)
{
	constexpr Color IN_DUSK{0.4f, 0.5f, 0.66f, 1};
	painter.Current().tint = painter.Current().tint * Color::Mix({}, IN_DUSK, Depth());
}

void SeaDusk::Update(bool isHeroThere)
{
	// It lasts until the announced boss has come.
	constexpr float FALL_SECONDS = 0.4f, LIFT_SECONDS = 0.8f, LINGER_SECONDS = 1.2f;
	if(!isHeroThere && !BringsDusk::IsAnyActive())
		depth = max(depth - Time::StepTime() / LIFT_SECONDS, 0.f);
	else
		depth = depth < 1 ? min(depth + Time::StepTime() / FALL_SECONDS, 1.f) : 1 + LINGER_SECONDS / LIFT_SECONDS;
}

REFLECT(SeaDusk, Component) {}
REFLECT(BringsDusk, Component) {}
}
