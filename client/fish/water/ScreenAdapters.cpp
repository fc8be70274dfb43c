/*
 * Stretches a node once, at its start, along the one axis in which the screen exceeds the
 * proportions of 1136 by 640.
 */
#include "ScreenAdapters.h"

#include "Screen.h"
#include "View.h"

namespace Rivu {
namespace {
	// Above 1 on screens that are wider than the design's.
	float Width()
	{
		Vec2 pixels = Screen::Pixels();
		return pixels.x / 1136 / (pixels.y / 640);
	}
}

void ParticleScreenAdapter::OnStart()
{
	float width = Width();
	width >= 1 ? node->localScale.x *= width : node->localScale.y /= width;
}

void PlaneScreenAdapter::OnStart()
{
	float width = Width();
	// A plane's second axis is z, not y.
	width >= 1 ? node->localScale.x *= width : node->localScale.z /= width;
}

REFLECT(ParticleScreenAdapter, Component) {}
REFLECT(PlaneScreenAdapter, Component) {}
}
