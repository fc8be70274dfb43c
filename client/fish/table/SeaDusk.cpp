/*
 * Tints the painter's current state by the depth of one dusk per player, which Update moves and
 * which all SeaDusk components read.
 */
#include "SeaDusk.h"

#include "engine/render/Painter.h"

namespace Rivu {
void SeaDusk::OnDraw(Painter &painter)
{
	constexpr Color IN_DUSK{0.46f, 0.62f, 0.84f, 1};
	// Multiplies the tint already set instead of replacing it.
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
