/*
 * Fills in the windows between the games; those without code here bring nothing of their own
 * beyond SlotsActionWindow or GameRule.
 */
#include "VaziravurWindows.h"

#include "VaziravurModel.h"
#include "View.h"

namespace NS_VAZIRAVUR {
void VaziravurSettlementFree::OnStart()
{
	SlotsActionWindow::OnStart();
	TellPlayed(fntFreeGameCount);
}

void VaziravurGrandJackpot::OnStart()
{
	SlotsActionWindow::OnStart();
	// The amount comes from the coin's code, not from the result of the spin.
	number->Roll(VaziravurModel::GetWinCoins(VaziravurModel::GRAND), 2);
}

REFLECT(VaziravurRule, GameRule) {}
REFLECT(VaziravurTransToFree, SlotsActionWindow) {}
REFLECT(VaziravurExtraFree, SlotsActionWindow) {}
REFLECT(VaziravurTransToBonus, SlotsActionWindow) {}
REFLECT(VaziravurSettlementBonus, SlotsActionWindow) {}
REFLECT(VaziravurSettlementFree, SlotsActionWindow) { FIELDS(fntFreeGameCount); }
REFLECT(VaziravurGrandJackpot, SlotsActionWindow) {}
}
