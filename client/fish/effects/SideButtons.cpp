#include "SideButtons.h"

#include "TableFaces.h"
#include "TableShow.h"
#include "View.h"

namespace Rivu {
void DimsDuringShows::OnFrame()
{
	constexpr float FADE_SECONDS = 0.4f;
	const bool shouldDim = TableShow::ownBoss && !TableShow::ownBoss->Get<TableShow>()->IsInBubble();
	if(isDimmed == shouldDim)
		return;
	isDimmed = shouldDim;
	RunAction(node, GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, isDimmed ? alpha : 1));
}

void HidesForBoss::OnFrame()
{
	constexpr float FADE_SECONDS = 0.3f;
	// A boss who stays there, such as a frozen one, does not keep the buttons from the player.
	constexpr float MAX_HIDDEN_SECONDS = 6;
	bossSeconds = TableFaces::IsBossAtSide(isRight) ? bossSeconds + Time::FrameTime() : 0;
	const bool shouldHide = bossSeconds > 0 && bossSeconds < MAX_HIDDEN_SECONDS;
	if(isHidden == shouldHide)
		return;
	isHidden = shouldHide;
	node->GetOrAdd<CanvasGroup>()->blocksTouches = !isHidden;
	RunAction(node, GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, isHidden ? 0 : 1));
}

REFLECT(DimsDuringShows, Component) { FIELDS(alpha); }
REFLECT(HidesForBoss, Component) { FIELDS(isRight); }
}
