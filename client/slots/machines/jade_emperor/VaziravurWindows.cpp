/*
 * Writes the number of games played into the window that closes the free games, once the base
 * class has started it, and registers the other windows, which add nothing to their bases.
 */
#include "VaziravurWindows.h"

#include "client/View.h"

namespace NS_VAZIRAVUR {
void VaziravurSettlementFree::OnStart()
{
	SlotsActionWindow::OnStart();
	ShowPlayedCount(fntFreeGameCount);
}

REFLECT(VaziravurRule, GameRule) {}
REFLECT(VaziravurTransToFree, SlotsActionWindow) {}
REFLECT(VaziravurExtraFree, SlotsActionWindow) {}
REFLECT(VaziravurTransToBonus, SlotsActionWindow) {}
REFLECT(VaziravurSettlementBonus, SlotsActionWindow) {}
REFLECT(VaziravurSettlementFree, SlotsActionWindow) { FIELDS(fntFreeGameCount); }
REFLECT(VaziravurGrandJackpot, SlotsActionWindow) {}
}
