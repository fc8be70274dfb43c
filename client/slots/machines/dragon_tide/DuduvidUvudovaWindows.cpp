/*
 * Fills the labels of the window before the free games and of the one after them, and registers
 * the other windows, which add nothing to their bases. Both OnStart methods let the base start
 * first and then write their labels.
 */
#include "DuduvidUvudovaWindows.h"

#include "DuduvidUvudovaModel.h"
#include "client/View.h"

using namespace std;

namespace NS_SLOTS {
void DuduvidUvudovaFreeTransWindow::OnStart()
{
	SlotsActionWindow::OnStart();
	// The multipliers are read once, so the chosen games must be in the model before this window
	// starts.
	WildNum1->text = "x" + to_string(DuduvidUvudovaModel::Inst().chosenGames().WildX);
	WildNum2->text = "x" + to_string(DuduvidUvudovaModel::Inst().chosenGames().WildY);
}

void DuduvidUvudovaFreeResultWindow::OnStart()
{
	SlotsActionWindow::OnStart();
	ShowPlayedCount(Info2);
}

REFLECT(DuduvidUvudovaFreeTransWindow, SlotsActionWindow) { FIELDS(WildNum1, WildNum2); }
REFLECT(DuduvidUvudovaFreeResultWindow, SlotsActionWindow) { FIELDS(Info2); }
REFLECT(DuduvidUvudovaFreeAddWindow, SlotsActionWindow) {}
REFLECT(DuduvidUvudovaBonusTransWindow, SlotsActionWindow) {}
REFLECT(DuduvidUvudovaBounsResultWindow, SlotsActionWindow) {}
REFLECT(DuduvidUvudovaGrandJackpot, SlotsActionWindow) {}
REFLECT(DuduvidUvudovaRule, GameRule) {}
}
