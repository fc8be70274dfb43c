/*
 * Reserves room for an announcement and fades it out once wins or a boss's way cover any of it.
 */
#include "AnnouncementPlace.h"

#include "client/View.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/OwnWins.h"
#include "client/fish/places/WinPanelPlaces.h"

namespace Rivu {
void AnnouncementPlace::OnStart() { WinPanelPlaces::Reserve(node, size, {at}); }

void AnnouncementPlace::OnFrame()
{
	constexpr float FADE_SECONDS = 0.25f;
	if(isLeaving || OwnWins::CoveredArea(at, size, node) + FocusAreas::CoveredBossWay(at, size, FADE_SECONDS) == 0)
		return;
	// Set before the fade starts, or each later frame would start another one.
	isLeaving = true;
	node->GetOrAdd<CanvasGroup>();
	RunAction(node, Sequence({CanvasGroupAlphaFadeTo(FADE_SECONDS, 0), RemoveSelf()}));
}

REFLECT(AnnouncementPlace, Component) { FIELDS(at, size); }
}
