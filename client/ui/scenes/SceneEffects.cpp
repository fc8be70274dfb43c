#include "SceneEffects.h"

#include "client/View.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsCovered()
	{
		if(BlurTrigger::IsAnyActive())
			return true;

		Ref<Node> windows = Popup::Root();
		if(!windows)
			return false;
		// What lies behind a closing window is sharp again before the window has gone.
		constexpr float MIN_ALPHA = 0.7f;
		return windows->Children().HasAny([](Ref<Node> window) {
			const Ref<Node> mask = window->Find("mask");
			const Ref<Graphic> darkness = mask && mask->IsLive() ? mask->Get<Graphic>() : nullptr;
			return darkness && darkness->color.a > MIN_ALPHA;
		});
	}
}

void BlurTrigger::OnStart()
{
	Ref<Canvas> canvas = node->GetOrAdd<Canvas>();
	canvas->overrideSorting = true;
	canvas->sortingLayer = POPUP_LAYER;
	CallIn(&BlurTrigger::End, seconds);
}

void SceneEffects::OnFrame()
{
	constexpr float RISE_SECONDS = 0.2f, FALL_SECONDS = 0.6f;
	// A window that opens has grown by then.
	constexpr float BLUR_AFTER_SECONDS = 0.12f;
	// The table switches the bloom by the player's graphics quality, and the other effects follow.
	const bool areEffectsOn = bloom->IsEnabled();
	const float dt = Time::StepTime();
	const float change = BloomTrigger::IsAnyActive() ? dt / RISE_SECONDS : -dt / FALL_SECONDS;
	bloom->intensity = clamp(bloom->intensity + bloomIntensity * change, 0.f, bloomIntensity);
	coveredSeconds = IsCovered() ? coveredSeconds + dt : 0;
	blur->blurSize = areEffectsOn && coveredSeconds > BLUR_AFTER_SECONDS ? blurWidth : 0;
	outline->SetEnabled(areEffectsOn);
}

// A clip may have shown or hidden what glows.
void SceneEffects::OnLateFrame()
{
	if(knownChanges != OutlineBreath::ChangeCount()) {
		knownChanges = OutlineBreath::ChangeCount();
		outline->addOutLightFish();
	}
}

// The outline's mask has the size of the screen, and is created anew.
void SceneEffects::OnScreenSize()
{
	outline->SetEnabled(false);
	outline->SetEnabled(true);
}

REFLECT(BloomTrigger, Component) {}
REFLECT(BlurTrigger, Component) { FIELDS(seconds); }

REFLECT(SceneEffects, Component)
{
	FIELDS(bloom, blur, outline, bloomIntensity, blurWidth);
	ON_EVENT("screen_size_changed", OnScreenSize);
}
}
