#include "SeaDusk.h"

#include "engine/render/Painter.h"

namespace Rivu {
void SeaDusk::OnDraw(Painter &painter)
{
	constexpr Color IN_DUSK{0.4f, 0.5f, 0.66f, 1};
	painter.Current().tint = painter.Current().tint * Color::Mix({}, IN_DUSK, Depth());
}

void SeaDusk::Update(bool isHeroThere)
{
	// It lasts until the announced boss has come.
	dusk.Step(isHeroThere || BringsDusk::IsAnyActive(), {.comingSeconds = 0.4f, .restSeconds = 1.2f, .goingSeconds = 0.8f});
}

REFLECT(SeaDusk, Component) {}
REFLECT(BringsDusk, Component) {}
}
