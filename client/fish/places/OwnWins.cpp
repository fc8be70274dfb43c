/*
 * Adds the cover of the player's staying and passing panels; `owner` concerns the staying ones
 * only.
 */
#include "OwnWins.h"

#include "PassingPanels.h"
#include "WinPanelPlaces.h"

namespace Rivu {
float OwnWins::CoveredArea(Vec2 at, Vec2 size, Ref<Node> owner)
{
	return WinPanelPlaces::CoveredOwnArea(at, size, owner) + PassingPanels::CoveredArea(at, size, PassingPanels::OWN);
}
}
