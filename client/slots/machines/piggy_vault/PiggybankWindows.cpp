/*
 * Offers the choice between free games and pigs, and shows in the settlement how many free games
 * were played. SendRequest passes the choice to the server as a number; ShowChoice plays the move
 * of the chosen card and hides the window.
 */
#include "PiggybankWindows.h"

#include "PiggybankModel.h"
#include "client/View.h"
#include "client/slots/messages/SlotsMsgFactory.h"

using namespace std;

namespace NS_PIGGYBANK {
void PiggybankSelectGameType::OnStart()
{
	FreeChooser::OnStart();
	// Both offers follow from the same banks: 4 of them give 15 free games or 7 spins with pigs.
	freeSpins->text = to_string(PiggybankModel::Inst().getFreeGameCntByScatterCnt());
	pigSpins->text = to_string(PiggybankModel::Inst().getBonusGameCntByScatterCnt());
}

// The server expects 0 for the pig game.
void PiggybankSelectGameType::SendRequest(int choice) { SlotsMsgFactory::SelectFreeGameType(choice == FREE ? 1 : 0); }

Routine PiggybankSelectGameType::ShowChoice(int)
{
	constexpr float CHOICE_SECONDS = 0.9f;
	MeltOthers();
	MoveToMiddle(CHOICE_SECONDS / 2);
	// The move takes the first 0.45 seconds; the card then stands as long again before the window
	// hides.
	co_await Seconds(CHOICE_SECONDS);
	Hide();
}

void PiggybankSettlementFree::OnStart()
{
	SlotsActionWindow::OnStart();
	ShowPlayedCount(spinCnt);
}

REFLECT(PiggybankSelectGameType, FreeChooser)
{
	FIELDS(freeSpins, pigSpins);
	METHODS(onBtnClickFree, onBtnClickBonus);
}

REFLECT(PiggybankRule, GameRule) {}
REFLECT(PiggybankSettlementFree, SlotsActionWindow) { FIELDS(spinCnt); }
REFLECT(PiggybankSettlementBonus, SlotsActionWindow) {}
REFLECT(PiggybankExtraFree, SlotsActionWindow) {}
REFLECT(PiggybankTransToBonus, SlotsActionWindow) {}
REFLECT(PiggybankBonusExplode, SlotsActionWindow) {}
}
