/*
 * Plays a spin on ordinary reels and shows what it has won. OnStartSpin sets the reels turning,
 * SetupResult or StopWithoutResult lets them stop, and their callbacks supply symbols, sounds and
 * glow until FinishSpin hands over to the action queue. The queue then comes back for the winning
 * lines or a celebration. ShowNextWins keeps calling itself, with `singleLineIndex` as its place
 * in the list, so whatever clears the effects for good must also cancel that call.
 */
#include "ReelGame.h"

#include "client/core/EventCenter.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsBarEvents.h"
#include "client/slots/framework/SlotsEffect.h"
#include "client/sound/SlotsAudio.h"
#include "engine/ui/AllWidgets.h"

using namespace std;

namespace NS_SLOTS {
void ReelGame::OnCreate()
{
	// One entry for each column, made before the controller because OnSymbolUpdate looks its
	// column up here.
	tallParts.resize(size_t(reels->ColumnsObjects.Size()));
	reels->CreateController({this, &ReelGame::OnSlotsMoveFinish}, {this, &ReelGame::OnSymbolUpdate}, {this, &ReelGame::OnColumnBounce});
	reels->AddColumnDelayRollingCallback({this, &ReelGame::OnColumnNearWinEffectStart}, {this, &ReelGame::OnColumnNearWinEffectEnd});
	effects->Create(reels);
	SwitchGameType();
}

void ReelGame::OnFrame()
{
	const float seconds = SlotsController::FrameSeconds();
	turnedSeconds += seconds;
	reels->UpdateController(seconds);
}

void ReelGame::OnStartSpin()
{
	// Also cancels the pending ShowNextWins, which would otherwise put frames over the turning
	// reels.
	HideWins();
	turnedSeconds = 0;
	reels->PlayRolling();
}

void ReelGame::OnStopSpin()
{
	show.OnStop();
	// Before the result is there the reels have nothing to stop on, so STOP then reaches only the
	// show.
	if(reels->HasResult())
		reels->StopRollingImmediately();
}

void ReelGame::OnShowWinLineEffect()
{
	// A small win is one below the bet. The cells of a big one are seen before its window covers them.
	constexpr float SMALL_WIN_PAUSE_SECONDS = 0.8f, WIN_PAUSE_SECONDS = 1.4f, BIG_WIN_DELAY_SECONDS = 1.2f;
	const SlotsModel &model = SlotsModel::Inst();
	// Makes ShowNextWins begin with all wins together.
	singleLineIndex.reset();
	ShowNextWins();
	MachineSounds::Play("EFFECT_WILD1_SHOW");

	const bool isBig = model.IsBigWin(model.lastResult().once_win_chip);
	const bool goesOn = model.GetGameType() != NORMAL_GAME || model.IsAutoSpin() || SlotsActionMgr::Inst().hasNextAction();
	// The player has to start the next spin and nothing else waits, so there is no pause; the wins
	// go on changing meanwhile.
	if(!isBig && !goesOn)
		return StartNextAction();

	// With a bet of 100, a win of 60 holds the queue for 0.8 seconds and one of 100 for 1.4. A big
	// win uses its own 1.2 seconds instead.
	float pause = model.lastResult().once_win_chip < model.GetBetPower() ? SMALL_WIN_PAUSE_SECONDS : WIN_PAUSE_SECONDS;
	Run(&ReelGame::PauseBeforeNextAction, isBig ? BIG_WIN_DELAY_SECONDS : pause);
}

void ReelGame::SetupResult()
{
	reels->LengthenRollingTime(RollingSecondsLeft());
	reels->SetupDelayStopTimeList(Model().GetDelayStopTimeList());
	// Last, because it marks the result as ready: the turning time and the delays must be known by
	// then.
	reels->SetupResultDataOK();
}

void ReelGame::StopWithoutResult()
{
	// Delays meant for a result must not hold back reels that stop without one.
	reels->RemoveDelayStopTimeList();
	reels->SetupResultDataOK();
	reels->StopRolling();
}

void ReelGame::SwitchGameType()
{
	constexpr float MUSIC_DELAY_SECONDS = 0.1f;
	const bool isFree = SlotsModel::Inst().GetGameType() == FREE_GAME;
	Go_bg_free->SetActive(isFree);
	Go_bg_normal->SetActive(!isFree);
	// A big win that opens at once pauses the music first, and the new track starts after it.
	CallOnceIn(&ReelGame::PlayMusic, MUSIC_DELAY_SECONDS);
}

void ReelGame::PlayMusic()
{
	const bool isFree = SlotsModel::Inst().GetGameType() == FREE_GAME;
	SlotsAudio::PlayOrResumeMachineMusic(MachineSounds::FindFile(isFree ? "MUSIC_FREE_BGM" : "MUSIC_NORMAL_BGM"));
}

void ReelGame::CelebrateSymbols(int code, const Text &sound)
{
	CelebrateSymbols([code](int other, int) { return other == code; }, sound);
}

void ReelGame::CelebrateSymbols(const function<bool(int, int)> &isShown, const Text &sound)
{
	constexpr float SHAKE_SECONDS = 0.5f;
	constexpr float SHAKE_STRENGTH = 8;
	// The next round of winning lines would otherwise replace the celebration while it runs.
	Cancel(&ReelGame::ShowNextWins);
	effects->Celebrate(Model(), isShown);
	SlotsEffect::ShakeFor({.seconds = SHAKE_SECONDS, .strength = SHAKE_STRENGTH});
	if(vibrate)
		vibrate->Vibrate();
	MachineSounds::Play(sound);
	Run(&ReelGame::WaitForCelebration);
}

// Each scatter sounds higher than the one before. After an early stop they sound as one.
void ReelGame::OnColumnBounce(int column)
{
	const bool isStoppedEarly = reels->IsStoppedEarly();
	// After an early stop only the first column makes sounds, for the whole board. Otherwise each
	// column answers for its own scatters in the loop below.
	bool isRinging = isStoppedEarly && !column && Model().CountScatters();
	if(!column || !isStoppedEarly)
		MachineSounds::Play("EFFECT_NORMAL_STOP");

	for(Ref<ReelSymbol> symbol : reels->GetSlotViewSymbols<ReelSymbol>(column)) {
		if(Model().CanHelpWin(symbol->Code(), column)) {
			effects->ShowDrop(symbol);
			isRinging |= !isStoppedEarly && symbol->Code() == Model().ScatterCode();
		}
	}

	if(isRinging) {
		// The scatter count ends the sound's name, capped at the number needed: if three are
		// needed, a count of five still plays sound 3. An early stop counts all reels at once.
		MachineSounds::Play("EFFECT_SCATTER_DOOR" +
			to_string(min(Model().CountScatters(isStoppedEarly ? MachineModel::ALL_REELS : column), MachineModel::NEEDED_SCATTERS)));
	}
}

void ReelGame::ShowNearWin(int column)
{
	nearWin->PlayNearWinEffect(column);
	MachineSounds::Play("EFFECT_NEAR_WIN");
}

bool ReelGame::PlaysLandingSound(int code, int column) const
{
	if(!Model().CanHelpWin(code, column))
		return false;
	const bool isLast = column + 1 == reels->ColumnCount();
	// After an early stop the last reel alone may sound, if the symbol is anywhere in the result:
	// of five reels, that is column 4.
	return reels->IsStoppedEarly() ? isLast && Model().CountSymbols(code) : Model().CountReelsWith(code, code, column);
}

vector<Ref<ReelSymbol>> ReelGame::SymbolsWith(int code) const
{
	vector<Ref<ReelSymbol>> found;
	for(int column = 0; column < reels->ColumnCount(); ++column) {
		ranges::copy_if(reels->GetSlotViewSymbols<ReelSymbol>(column), back_inserter(found),
			[code](Ref<ReelSymbol> symbol) { return symbol->Code() == code; });
	}
	return found;
}

Routine ReelGame::WaitForCelebration()
{
	// STOP can cut the pause short between Begin and End; the celebration then ends in the same
	// way, only sooner.
	show.Begin();
	co_await show.Pause(celebrationSeconds);
	show.End();
	EndCelebration();
}

void ReelGame::EndCelebration()
{
	effects->HideWinEffect();
	StartNextAction();
}

Routine ReelGame::PauseBeforeNextAction(float seconds)
{
	show.Begin();
	co_await show.Pause(seconds);
	show.End();
	StartNextAction();
}

void ReelGame::StartNextAction() { SlotsActionMgr::Inst().refreshActionArray(); }

void ReelGame::HideWins()
{
	Cancel(&ReelGame::ShowNextWins);
	effects->HideWinEffect();
}

// A tall symbol enters with its lowest part first. Once it has begun to come in it is completed, except where the visible
// result follows.
void ReelGame::OnSymbolUpdate(SymbolInfo info)
{
	const int column = info.ColumnIndex;
	const optional<int> row = info.ResultRowIndex;
	MachineModel::CellView view = row ? Model().StoppingSymbol(column, *row) : Model().NextSymbol(column);
	// The part of a tall symbol that this column showed last, as a reference so that the new one
	// is kept. It is 0 when nothing is left to complete: after the top part or an ordinary symbol.
	int &part = tallParts.at(column);
	// Parts count from 0 at the top. With three rows part 2 is the lowest and may come in first,
	// while 0 and 1 would begin in the middle.
	auto beginsInMiddle = [&] { return view.IsTall() && *view.tallPart + 1 < Model().RowCount(); };
	// Draws again only for passing symbols and when no tall one is half in. The limit on tries
	// keeps a strip of unsuitable symbols from looping without end.
	for(int tries = 0; !row && !part && beginsInMiddle() && tries < MachineModel::MAX_TRIES; ++tries)
		view = Model().NextSymbol(column);
	// Puts in the next part up: after part 2 comes 1, then 0. Visible result rows are left alone,
	// since they must show what the server sent.
	if(part && !view.IsTall() && (!row || *row >= reels->SymbolViewCount))
		view = {Model().TallCode(), part - 1};
	part = view.tallPart.value_or(0);
	info.SymbolObj->Get<ReelSymbol>()->Refresh(view);
}

void ReelGame::OnColumnNearWinEffectStart(int column)
{
	constexpr float MIN_GLOW_DELAY_SECONDS = 1;
	// The glow needs a reel that stops clearly later than the one before: delays of 1 and 1.4
	// seconds give none, 1 and 2.5 do.
	if(reels->DelayOf(column) - reels->DelayOf(column - 1) < MIN_GLOW_DELAY_SECONDS)
		return;
	ShowNearWin(column);
	EventCenter::Trigger("evt_near_win");
}

void ReelGame::OnSlotsMoveFinish()
{
	OfferStop(false);
	Run(&ReelGame::FinishSpin);
}

Routine ReelGame::FinishSpin()
{
	constexpr float STANDING_SECONDS = 0.2f;
	co_await Seconds(STANDING_SECONDS);
	co_await ShowAfterStop();
	ShowResult();
}

void ReelGame::ShowResult()
{
	SlotsModel &model = SlotsModel::Inst();
	// A win below the bet needs only a short pause.
	int64_t leastWin = model.GetGameType() == NORMAL_GAME ? model.GetBetPower() : 1;
	// Outside the normal game any win counts: with a bet of 100, a win of 40 gets the short pause
	// in a normal spin but the usual one in a free game.
	float pause = model.lastResult().once_win_chip < leastWin ? SpinPauses::SHORT : SpinPauses::USUAL;
	Raise(SpinPauses{.automatic = pause, .inFeature = pause});
	// A failed spin has no result to show.
	if(model.CanBecome(SHOW_REWARD))
		model.SetGameStatus(SHOW_REWARD);
	StartNextAction();
}

// Shows all wins together, then one after the other, until the next spin.
void ReelGame::ShowNextWins()
{
	constexpr float SINGLE_WIN_SECONDS = 2;
	const vector<MachineModel::Win> &wins = Model().wins();
	// The wins have been shown together and single ones are not wanted, so the cycle ends here.
	// With exactly one win its frames stay.
	if(singleLineIndex && !Model().IsPlaySingleLineEffect()) {
		if(wins.size() != 1)
			effects->HideWinEffect();
		return;
	}

	// Two wins show as both, first, second, both again, two seconds each. Past the last one the
	// index starts over.
	if(!singleLineIndex || *singleLineIndex >= wins.size()) {
		effects->ShowWins(Model(), wins);
		singleLineIndex = 0;
	}
	else
		effects->ShowWins(Model(), {wins[(*singleLineIndex)++]});
	// Goes on until HideWins or CelebrateSymbols cancels it.
	CallIn(&ReelGame::ShowNextWins, SINGLE_WIN_SECONDS);
}

REFLECT(ReelGame, Component)
{
	FIELDS(reels, effects, nearWin, vibrate, Go_bg_normal, Go_bg_free, minTurnSeconds, celebrationSeconds);
	ON_EVENT("evt_start_spin", OnStartSpin);
	ON_EVENT("evt_stop_spin", OnStopSpin);
	ON_EVENT("evt_line_effect", OnShowWinLineEffect);
	ON_EVENT("evt_get_free_game_effect", OnShowGetFreeGameEffect);
}
}
