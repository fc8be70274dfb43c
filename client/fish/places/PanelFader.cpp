/*
 * Moves the panel's alpha towards hidden or shown each frame, after looking for a hero below it.
 * Once found, his show is remembered and hides the panel until it leaves the stage.
 */
#include "PanelFader.h"

#include "FocusAreas.h"
#include "TableStage.h"
#include "client/View.h"
#include "client/ui/windows/UI.h"

using namespace std;

namespace Rivu {
void PanelFader::OnStart()
{
	LookForHero();
	// Starts at the final value, without a fade.
	node->GetOrAdd<CanvasGroup>()->alpha = HasToHide() ? 0 : 1;
}

void PanelFader::OnFrame()
{
	constexpr float FADE_SECONDS = 0.3f;
	LookForHero();
	const float step = Time::StepTime() / FADE_SECONDS;
	Ref<CanvasGroup> group = node->Get<CanvasGroup>();
	group->alpha = clamp(group->alpha + (HasToHide() ? -step : step), 0.f, 1.f);
	// Touches are blocked until the panel has faded out completely.
	group->blocksTouches = group->alpha > 0;
}

void PanelFader::LookForHero()
{
	if(FocusAreas::IsOnHero(UI::canvas()->ToLocal(node->ToWorld(at)).Flat(), size))
		showBelow = TableStage::CurrentShow();
}

// A hero who jumps does not make the panel come and go.
bool PanelFader::IsOverHero() const { return showBelow && TableStage::IsOnStage(showBelow); }

REFLECT(PanelFader, Component) { FIELDS(at, size); }
}
