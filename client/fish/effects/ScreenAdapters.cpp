#include "ScreenAdapters.h"

#include "client/View.h"
#include "client/fish/table/Position.h"
#include "engine/system/Screen.h"

namespace Rivu {
namespace {
	// How much larger the screen is than the design, in either direction. At least one of them is 1.
	Vec2 ScreenStretch()
	{
		const Vec2 screen = Screen::Units();
		return {screen.x / Position::DESIGN_SIZE.x, screen.y / Position::DESIGN_SIZE.y};
	}
}

void ParticleScreenAdapter::OnStart()
{
	node->localScale.x *= ScreenStretch().x;
	node->localScale.y *= ScreenStretch().y;
}

void PlaneScreenAdapter::OnStart()
{
	node->localScale.x *= ScreenStretch().x;
	node->localScale.z *= ScreenStretch().y;
}

REFLECT(ParticleScreenAdapter, Component) {}
REFLECT(PlaneScreenAdapter, Component) {}
}
