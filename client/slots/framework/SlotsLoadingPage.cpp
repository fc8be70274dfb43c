#include "SlotsLoadingPage.h"

#include "View.h"

namespace NS_SLOTS {
namespace {
	// How much of the way that is left the bar goes in a fortieth of a second, and when it is full.
	constexpr float SPEED = 0.3f, FULL = 0.995f;
}

void SlotsLoadingPage::Fill()
{
	progressValue += (1 - progressValue) * (1 - std::pow(1 - SPEED, Time::FrameTime() * 40));
	preloadResOk = progressValue >= FULL;
	slider->SetValue(preloadResOk ? 1 : progressValue);
}

REFLECT(SlotsLoadingPage, Component) { FIELDS(slider); }
}
