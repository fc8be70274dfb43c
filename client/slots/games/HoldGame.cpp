/*
 * Runs a board on which each cell is a reel that gets locked once it holds a symbol. A spin goes
 * from OnStartSpin through the status event, which releases the reels, to OnColumnBounce for each
 * reel that lands and FinishSpin when all stand. Subclasses decide what is held, what a catch
 * shows and when PayOut runs. The routines that end a step call StartNextAction, without which the
 * action queue would stand still.
 */
#include "HoldGame.h"

#include "MachineJackpots.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsBarEvents.h"
#include "client/slots/framework/SlotsWinActionsHandler.h"

using namespace std;

namespace NS_SLOTS {
void HoldGame::OnCreate()
{
	// Set before the reels are created, because their symbol callback turns cells into places with
	// it. It must not be 0, as PlaceOf divides by it: with 3 rows, cell 7 is column 2, row 1.
	rowCount = max(Model().RowCount(), 1);
	cellReels->CreateController({this, &HoldGame::OnSlotsMoveFinish}, {this, &HoldGame::OnSymbolUpdate}, {this, &HoldGame::OnColumnBounce});
	// A game may open with symbols already caught; their reels must not turn in the next spin.
	for(int cell : HeldCells())
		cellReels->LockSlotsColumn(cell);
	ShowSpinsLeft(SpinsLeft());
	Raise(ZeroWinShown{.isShown = true, .refreshes = true});
	Raise(SpinPauses{.inFeature = SpinPauses::SHORT});
	MachineSounds::StartMusic("MUSIC_BONUS_BGM");
}

void HoldGame::OnFrame() { cellReels->UpdateController(SlotsController::FrameSeconds()); }

void HoldGame::OnDestroy()
{
	// Events with default values replace the settings that OnCreate has raised for this game.
	Raise(ZeroWinShown());
	Raise(SpinPauses());
}

// A spin counts as soon as it starts.
void HoldGame::OnStartSpin()
{
	// The model still has the count from before the spin: with 3 left the labels show 2 at once.
	// FinishSpin then shows the count from the reply.
	ShowSpinsLeft(SpinsLeft() - 1);
	cellReels->PlayRolling();
	MachineSounds::Play("EFFECT_BONUS_ROLL");
}

void HoldGame::OnStopSpin()
{
	show.OnStop();
	if(cellReels->HasResult())
		cellReels->StopRollingImmediately();
}

void HoldGame::OnEventGameStatusChanged()
{
	SLOTS_GAME_STATUS status = SlotsModel::Inst().GetGameStatus();
	if(status != BACK_CORRECT && status != BACK_ERROR)
		return;
	// After an error too the reels are told that they may stop. FinishSpin tells the two cases
	// apart by the status.
	cellReels->SetupResultDataOK();
	if(status == BACK_ERROR)
		cellReels->StopRolling();
}

void HoldGame::StopByColumns(float secondsBetween)
{
	constexpr float FIRST_STOP_DELAY_SECONDS = 0.15f;
	vector<float> delays;
	// One delay for each cell, the same within a column: with 0.2 seconds between, columns 0, 1
	// and 2 stop after 0.15, 0.35 and 0.55 seconds.
	for(int cell = 0; cell < CellCount(); ++cell)
		delays.push_back(FIRST_STOP_DELAY_SECONDS + secondsBetween * float(Column(cell)));
	cellReels->SetupDelayStopTimeList(delays);
}

Routine HoldGame::Pause(float seconds)
{
	show.Begin();
	co_await show.Pause(seconds);
	show.End();
}

Routine HoldGame::PauseBeforeNextAction(float seconds)
{
	co_await Pause(seconds);
	StartNextAction();
}

Routine HoldGame::PayOut()
{
	constexpr float SYMBOL_SECONDS = 0.8f, ALL_SYMBOLS_SECONDS = 5;
	constexpr float LAST_COUNT_SECONDS = 0.4f, END_PAUSE_SECONDS = 1;
	vector<int> paidCells;
	for(int cell = 0; cell < CellCount(); ++cell) {
		if(CoinsAt(cell))
			paidCells.push_back(cell);
	}
	// Up to six symbols take 0.8 seconds each; more of them share five seconds, so ten take 0.5
	// each. The inner max avoids a division by zero when no cell pays.
	const float seconds = min(SYMBOL_SECONDS, ALL_SYMBOLS_SECONDS / float(max<size_t>(paidCells.size(), 1)));

	show.Begin();

	// For a full board the grand jackpot was shown in its own window, so the sum starts with it.
	int64_t total = Model().AreAllCellsHeld() ? Model().JackpotCoins(Jackpot::GRAND) : 0;
	if(total) {
		CountTo(total, SYMBOL_SECONDS);
		co_await Seconds(SYMBOL_SECONDS * 1.5f);
	}

	for(int cell : paidCells) {
		// Added even after STOP, which leaves out only the flight and the wait; otherwise the
		// final sum would be too low.
		total += CoinsAt(cell);
		if(!show.IsSkipped()) {
			SendToSum(cell, seconds);
			CountTo(total, seconds / 2);
			co_await Seconds(seconds);
		}
		// Outside the check for STOP, so a jackpot window opens even in a skipped payout.
		if(const optional<Jackpot> jackpot = JackpotAt(cell))
			co_await ShowJackpot(*jackpot, CoinsAt(cell));
	}

	show.End();
	// A full board is worth more than its symbols.
	CountTo(max(total, SlotsModel::Inst().lastResult().once_win_chip), LAST_COUNT_SECONDS);
	co_await Seconds(END_PAUSE_SECONDS);
	StartNextAction();
}

Routine HoldGame::ShowJackpot(Jackpot jackpot, int64_t coins)
{
	// The window would start the next action when it closes.
	const ActionLock lock;
	Ref<Node> window = JackpotWindow::Open("BonusJackpot", {jackpot, coins});
	// Ends at once when no window was opened, so the payout goes on in that case too.
	co_await Until([window] { return !window; });
}

vector<int> HoldGame::HeldCells() const
{
	vector<int> held;
	for(int cell = 0; cell < CellCount(); ++cell) {
		if(IsHeld(cell))
			held.push_back(cell);
	}
	return held;
}

void HoldGame::StartNextAction() { SlotsActionMgr::Inst().refreshActionArray(); }

void HoldGame::OnSymbolUpdate(SymbolInfo info)
{
	const int cell = info.ColumnIndex;
	// A reel here has one result row, so only row 0 takes the result. Other rows, and symbols
	// without a row, get one that passes by.
	const bool isResult = info.ResultRowIndex == 0;
	info.SymbolObj->Get<ReelSymbol>()->Refresh(isResult ? ResultView(cell) : RollingView(cell));
}

void HoldGame::OnColumnBounce(int cell)
{
	MachineSounds::Play("EFFECT_NORMAL_STOP");
	if(!IsHeld(cell))
		return;
	// Locked before OnCatch, so that a subclass reacts to a cell that already stands.
	cellReels->LockSlotsColumn(cell);
	OnCatch(cell);
}

Routine HoldGame::FinishSpin()
{
	constexpr float NEXT_SPIN_DELAY_SECONDS = 0.3f;
	// Read once before the waits, so that all later steps treat the spin the same way.
	const bool hasResult = SlotsModel::Inst().GetGameStatus() == BACK_CORRECT;
	ShowSpinsLeft(SpinsLeft());

	if(hasResult && HasRefilledSpins()) {
		for(Ref<LabelBase> count : leftCounts) {
			if(Ref<Animator> holder = count->node->Parent()->Get<Animator>())
				holder->Play("bao");
		}
		MachineSounds::Play("EFFECT_BONUS_SPINS_INCREASE");
	}

	if(hasResult)
		co_await ShowAfterStop();
	co_await Pause(NEXT_SPIN_DELAY_SECONDS);
	if(hasResult)
		SlotsModel::Inst().SetGameStatus(SHOW_REWARD);
	StartNextAction();
}

void HoldGame::ShowSpinsLeft(int left)
{
	// OnStartSpin takes one off the count, which gives -1 when none is left; the labels then show
	// 0.
	for(Ref<LabelBase> count : leftCounts)
		count->text = to_string(max(left, 0));
}

// Counts the game's sum and WIN on the bar up to the same amount.
void HoldGame::CountTo(int64_t total, float seconds)
{
	if(total == sum->Amount())
		return;
	// The bar takes the difference and the label the new total: from 300 to 500 the bar gets 200.
	// It has to be worked out while the label still has its old amount.
	SlotsWinActionsHandler::TriggerCustomizeRefreshEffect(total - sum->Amount(), seconds);
	sum->Roll(total, seconds);
}

REFLECT(HoldGame, Component)
{
	FIELDS(cellReels, leftCounts, sum);
	ON_EVENT("evt_start_spin", OnStartSpin);
	ON_EVENT("evt_stop_spin", OnStopSpin);
	ON_EVENT("evt_status_changed", OnEventGameStatusChanged);
}
}
