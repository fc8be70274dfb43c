#include "SlotsLoadingPage.h"

#include "View.h"

namespace NS_SLOTS {
namespace {
	// The part of the rest that the bar covers in 1/40 second, and the value that counts as full.
	constexpr float FILL_RATE = 0.3f, FULL_VALUE = 0.995f;
}

void SlotsLoadingPage::FillBar()
{
	shownProgress += (1 - shownProgress) * (1 - std::pow(1 - FILL_RATE, Time::FrameTime() * 40));
	isFull = shownProgress >= FULL_VALUE;
	slider->SetValue(isFull ? 1 : shownProgress);
}

REFLECT(SlotsLoadingPage, Component) { FIELDS(slider); }
}
