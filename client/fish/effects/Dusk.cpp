/*
 * Moves alpha towards 0.4 while any Dusk is enabled, otherwise towards 1; the whole way takes 0.4
 * seconds.
 */
#include "Dusk.h"

#include "View.h"

namespace Rivu {
void DuskFade::OnFrame()
{
	constexpr float DIM = 0.4f, PER_SECOND = 1.5f;
	float step = PER_SECOND * Time::FrameTime();
	float &alpha = node->GetOrAdd<CanvasGroup>()->alpha;
	alpha += std::clamp((Dusk::count ? DIM : 1) - alpha, -step, step);
}

REFLECT(Dusk, Component) {}
REFLECT(DuskFade, Component) {}
}
