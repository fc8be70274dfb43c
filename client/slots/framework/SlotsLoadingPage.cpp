#include "SlotsLoadingPage.h"

#include "client/View.h"
#include "client/sound/SlotsAudio.h"

using namespace std;

namespace NS_SLOTS {
void SlotsLoadingPage::FillBar()
{
	// The part of the missing progress by which the bar grows in 1/40 second.
	constexpr float FILL_RATE = 0.3f;
	shownProgress += (1 - shownProgress) * (1 - pow(1 - FILL_RATE, Time::StepTime() * 40));
	slider->SetValue(IsFull() ? 1 : shownProgress);
}

bool SlotsLoadingPage::IsFull() const
{
	constexpr float FULL_VALUE = 0.995f;
	return shownProgress >= FULL_VALUE;
}

void LoadingHero::OnEnable() { SlotsAudio::PlayEffect(sound); }

REFLECT(SlotsLoadingPage, Component) { FIELDS(slider); }
REFLECT(LoadingHero, Component) { FIELDS(sound); }
}
