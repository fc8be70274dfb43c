#include "AnnouncementPlace.h"

#include "client/View.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/WinPanelPlaces.h"

namespace Rivu {
void AnnouncementPlace::OnStart() { WinPanelPlaces::Reserve(node, size, {at}); }

void AnnouncementPlace::OnFrame()
{
	constexpr float FADE_SECONDS = 0.25f;
	const float covered = WinPanelPlaces::CoveredOwnArea(at, size, node) + PassingPanels::CoveredArea(at, size, PassingPanels::OWN);
	if(isLeaving || covered == 0)
		return;
	isLeaving = true;
	node->GetOrAdd<CanvasGroup>();
	RunAction(node, Sequence({CanvasGroupAlphaFadeTo(FADE_SECONDS, 0), RemoveSelf()}));
}

REFLECT(AnnouncementPlace, Component) { FIELDS(at, size); }
}
