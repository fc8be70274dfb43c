#include "OwnWins.h"

#include "FocusAreas.h"
#include "PassingPanels.h"
#include "WinPanelPlaces.h"

namespace Rivu {
float OwnWins::CoveredArea(Vec2 at, Vec2 size, Ref<Node> owner)
{
	return WinPanelPlaces::CoveredOwnArea(at, size, owner) + PassingPanels::CoveredArea(at, size, PassingPanels::OWN);
}

bool OwnWins::AreAt(Vec2 at, Vec2 size) { return CoveredArea(at, size) > 0 || FocusAreas::IsOnHero(at, size); }
}
