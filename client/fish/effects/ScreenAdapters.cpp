#include "ScreenAdapters.h"

#include "client/View.h"
#include "client/fish/table/Position.h"
#include "engine/system/Screen.h"

namespace Rivu {
namespace {
	// Above 1 on screens that are wider than the design's.
	float WidthRatio()
	{
		const Vec2 pixels = Screen::Pixels();
		return pixels.x / Position::DESIGN_SIZE.x / (pixels.y / Position::DESIGN_SIZE.y);
	}

	// A narrower screen is higher instead.
	void Stretch(float &width, float &height)
	{
		const float ratio = WidthRatio();
		if(ratio >= 1)
			width *= ratio;
		else
			height /= ratio;
	}
}

void ParticleScreenAdapter::OnStart() { Stretch(node->localScale.x, node->localScale.y); }

void PlaneScreenAdapter::OnStart() { Stretch(node->localScale.x, node->localScale.z); }

REFLECT(ParticleScreenAdapter, Component) {}
REFLECT(PlaneScreenAdapter, Component) {}
}
