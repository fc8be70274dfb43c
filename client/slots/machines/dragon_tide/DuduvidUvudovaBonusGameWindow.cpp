/*
 * Stages the hold game: columns stop one after another, caught coins are marked, and at the end
 * the sum takes the place of the other panels. Two events drive that end. The frame event creates
 * the bolts and the lightning event starts the payout, so the frame event has to come first.
 */
#include "DuduvidUvudovaBonusGameWindow.h"

#include "DuduvidUvudovaModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"

using namespace std;

namespace NS_SLOTS {
void DuduvidUvudovaBonusGameWindow::OnCreate()
{
	constexpr float SECONDS_BETWEEN_COLUMNS = 0.3f;
	HoldGame::OnCreate();
	StopByColumns(SECONDS_BETWEEN_COLUMNS);
	// Coins that are already held when the window opens go straight to their held look, without
	// the catch and its sound.
	for(int cell : HeldCells())
		Symbol(cell)->Play("held");
}

void DuduvidUvudovaBonusGameWindow::OnBonusFrameEffect()
{
	constexpr float LIGHTNING_SECONDS = 1.2f;
	MachineSounds::Play("EFFECT_LIGHTNING_FRAME");
	spinsPanel->SetActive(false);
	completePanel->SetActive(false);
	sumPanel->SetActive(true);
	sum->Set(0);
	bolts->Create(cellReels, HeldCells());
	// The frames stay for 1.2 seconds before the next action may begin.
	Run(&DuduvidUvudovaBonusGameWindow::PauseBeforeNextAction, LIGHTNING_SECONDS);
}

bool DuduvidUvudovaBonusGameWindow::IsHeld(int cell) const { return DuduvidUvudovaDefine::IsHeld(CodeOf(cell)); }

void DuduvidUvudovaBonusGameWindow::OnCatch(int cell)
{
	Symbol(cell)->Play("caught");
	// Columns count from 0 and the sounds from 1, so a coin in column 0 plays number 1.
	MachineSounds::Play("EFFECT_COIN_STAY", Column(cell) + 1);
}

Routine DuduvidUvudovaBonusGameWindow::ShowAfterStop()
{
	// Both panels follow the same condition, so exactly one of them is shown after a stop.
	spinsPanel->SetActive(Model().IsBonusGame());
	completePanel->SetActive(!Model().IsBonusGame());
	co_return;
}

void DuduvidUvudovaBonusGameWindow::SendToSum(int cell, float)
{
	MachineSounds::Play("EFFECT_LIGHTNING_FLY");
	Symbol(cell)->Play("paid");
	bolts->StrikeFrom(cell);
}

optional<Jackpot> DuduvidUvudovaBonusGameWindow::JackpotAt(int cell) const { return DuduvidUvudovaDefine::JackpotOf(CodeOf(cell)); }

REFLECT(DuduvidUvudovaBonusGameWindow, HoldGame)
{
	FIELDS(spinsPanel, completePanel, sumPanel, bolts);
	ON_EVENT(EASTERN_FORTUNE_EVENT_TYPE::EVT_BONUS_FRAME_EFFECT, OnBonusFrameEffect);
	ON_EVENT(EASTERN_FORTUNE_EVENT_TYPE::EVT_BONUS_LIGHTNING_EFFECT, OnBonusLightningEffect);
}
}
