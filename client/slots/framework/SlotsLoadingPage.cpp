#include "SlotsLoadingPage.h"

#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// From this value on the bar counts as full.
	constexpr float FULL_VALUE = 0.995f;
}

bool SlotsLoadingPage::IsFull() const { return shownProgress >= FULL_VALUE; }

void SlotsLoadingPage::FillBar()
{
	// The part of the missing progress by which the bar grows in 1/40 second.
	constexpr float FILL_RATE = 0.3f;
	shownProgress += (1 - shownProgress) * (1 - pow(1 - FILL_RATE, Time::StepTime() * 40));
	slider->SetValue(IsFull() ? 1 : shownProgress);
}

REFLECT(SlotsLoadingPage, Component) { FIELDS(slider); }
}
