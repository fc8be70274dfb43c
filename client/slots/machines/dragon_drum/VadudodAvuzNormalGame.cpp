/*
 * Runs the reels together with the row of rewards above them, and stages the end of a spin with
 * drums. When the result is ready, the new rewards drop in and the reels either stop as usual or
 * go through a drum roll first. ShowAfterStop then plays the crash or the knocks and pays the coin
 * rewards; rewards that lead to other games wait for their own event. The model's drumShow selects
 * the path, so it must be set up before the reels take the result.
 */
#include "VadudodAvuzNormalGame.h"

#include "VadudodAvuzModel.h"
#include "VadudodAvuzSymbols.h"
#include "client/View.h"
#include "client/slots/framework/MachineEffects.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace NS_FORTUNE_DRUM {
namespace {
	// The drum roll turns the reels faster; ShowAfterStop restores the normal speed.
	constexpr float ROLLING_SPEED = 2500, DRUM_ROLL_SPEED = 4200;
	constexpr float DRUM_ROLL_DELAY_SECONDS = 0.7f;
	constexpr float DRUM_ROLL_SECONDS = 1.3f;
	constexpr float CRASH_SECONDS = 0.5f;
	// At a knock the wilds tremble, then the reel slides.
	constexpr float SHAKE_SECONDS = 0.5f, SLIDE_SECONDS = 0.3f;
	// The pause before the next knock.
	constexpr float KNOCK_PAUSE_SECONDS = 0.12f;

	// The drums beat, sparks fly to the rewards, and these burst.
	constexpr float BEAT_SECONDS = 1.3f;
	// Used both for the flight and for the wait after it, so the bursts start as the sparks
	// arrive.
	constexpr float FLIGHT_SECONDS = 0.45f;
	constexpr float BURST_SECONDS = 0.9f;
}

void VadudodAvuzNormalGame::OnCreate()
{
	// Indexes from 0: the second and fourth reels, whose rewards stay locked outside free games.
	constexpr int LOCKED_COLUMNS[]{1, 3};
	rewards->CreateBounceController({this, &VadudodAvuzNormalGame::OnBounceFinish});
	for(int column : LOCKED_COLUMNS)
		rewards->LockSlotsBounceColumn(column);
	// Random rewards must be chosen before the refresh, which reads them from the model.
	VadudodAvuzModel::Inst().ChooseRandomRewards();
	RefreshRewardSymbols(ALL);
	ReelGame::OnCreate();
}

void VadudodAvuzNormalGame::OnFrame()
{
	ReelGame::OnFrame();
	rewards->UpdateBounceController(SlotsController::FrameSeconds());
}

void VadudodAvuzNormalGame::SetupResult()
{
	// The common setup is put off until StopOnResult, 0.7 + 1.3 = 2 seconds later unless STOP
	// shortens the delay.
	if(VadudodAvuzModel::Inst().drumShow().drumEffect == VadudodAvuzDefine::WITH_BONUS_NORMAL)
		CallIn(&VadudodAvuzNormalGame::StartDrumRoll, DRUM_ROLL_DELAY_SECONDS);
	else
		ReelGame::SetupResult();
}

void VadudodAvuzNormalGame::StopWithoutResult()
{
	// Without this, ResultSymbol would still shift a reel and ShowAfterStop would play knocks or
	// rewards.
	VadudodAvuzModel::Inst().ForgetDrums();
	ReelGame::StopWithoutResult();
}

void VadudodAvuzNormalGame::SwitchGameType()
{
	ReelGame::SwitchGameType();
	const bool isFree = SlotsModel::Inst().GetGameType() == FREE_GAME;
	// After the wheel the same game goes on.
	if(isUnchained == isFree)
		return;

	// Remembered so that the chains move only when free games begin or end, not on a trip to the
	// wheel and back.
	isUnchained = isFree;
	for(Ref<Animator> chain : chains)
		chain->Play(isFree ? "chain_hide" : "chain_wait");
	if(isFree)
		MachineSounds::Play("EFFECT_WHEEL_UNLOCK");
}

Routine VadudodAvuzNormalGame::ShowAfterStop()
{
	const VadudodAvuzModel &model = VadudodAvuzModel::Inst();
	reels->ModifyRollingSpeed(ROLLING_SPEED);
	// This effect has 0 knocks, so a spin has either the crash or the knocks, not both.
	if(model.drumShow().drumEffect == VadudodAvuzDefine::WITH_BONUS_NORMAL) {
		anim->Play("NormalGame_big_shake");
		PlayDrums("hit");
		co_await Seconds(CRASH_SECONDS);
	}
	if(int knocks = model.Knocks())
		co_await KnockIntoPlace(model.DrumColumn(), knocks);
	// Reels that lead to other games are left out here; OnEvtWinSpecialGame celebrates them later.
	co_await BeatDrums(COINS);
	Go_drummode->SetActive(false);
}

// A reward can be a multiple of the bet, so a new bet concerns all the plates, not just the next
// ones.
void VadudodAvuzNormalGame::OnEvtBetPowerChanged() { RefreshRewardSymbols(ALL); }

// The new rewards drop in while the reels still turn.
void VadudodAvuzNormalGame::OnEvtColumnResultOk()
{
	// Only the last symbol of each pool takes the new reward; the others keep what they show.
	RefreshRewardSymbols(NEXT);
	rewards->PlayBounce();
}

void VadudodAvuzNormalGame::OnEvtWinSpecialGame() { Run(&VadudodAvuzNormalGame::PlayBonusEffectWinSpecialGame); }

void VadudodAvuzNormalGame::OnBtnChain()
{
	if(SlotsModel::Inst().GetGameType() != FREE_GAME)
		MessageTip::ShowText("string_vadudodavuz_chained");
}

// STOP starts the drum roll at once.
void VadudodAvuzNormalGame::OnStopSpin()
{
	// Once the roll has begun nothing is pending, so a further STOP cannot start it again.
	if(IsPending(&VadudodAvuzNormalGame::StartDrumRoll))
		StartDrumRoll();
	ReelGame::OnStopSpin();
}

void VadudodAvuzNormalGame::OnColumnBounce(int column)
{
	for(Ref<VadudodAvuzNormalSymbol> symbol : reels->GetSlotViewSymbols<VadudodAvuzNormalSymbol>(column))
		symbol->SetDrumParticleVisible(false);
	ReelGame::OnColumnBounce(column);
}

void VadudodAvuzNormalGame::RefreshRewardSymbols(Refreshed which)
{
	for(int column = 0; column < rewards->ColumnCount(); ++column) {
		vector<Ref<VadudodAvuzRewardSymbol>> symbols = rewards->GetSlotPoolSymbols<VadudodAvuzRewardSymbol>(column);
		// For an empty pool size() - 1 wraps to the largest size_t, and the loop does not run.
		for(size_t i = which == ALL ? 0 : symbols.size() - 1; i < symbols.size(); ++i)
			symbols[i]->Refresh(rewards->IsLocked(column) ? VadudodAvuzModel::WHEEL : VadudodAvuzModel::Inst().GetReward(column));
	}
}

void VadudodAvuzNormalGame::OnBounceFinish()
{
	for(int column = 0; column < rewards->ColumnCount(); ++column) {
		// Locked rewards shine only in free games.
		if(!rewards->IsLocked(column) || SlotsModel::Inst().GetGameType() == FREE_GAME)
			rewards->GetSlotViewSymbol<VadudodAvuzRewardSymbol>(column, 0)->PlayShinyEffect();
	}
}

void VadudodAvuzNormalGame::StartDrumRoll()
{
	// After a STOP the delayed call is still waiting; left alone, it would begin a second roll.
	Cancel(&VadudodAvuzNormalGame::StartDrumRoll);
	Go_drummode->SetActive(true);
	anim->Play("NormalGame_small_shake");
	PlayDrums("roll");
	MachineSounds::Play("EFFECT_PRE_SHOW");
	reels->ModifyRollingSpeed(DRUM_ROLL_SPEED);
	CallIn(&VadudodAvuzNormalGame::StopOnResult, DRUM_ROLL_SECONDS);
}

// All reels stop together, with a crash.
void VadudodAvuzNormalGame::StopOnResult()
{
	// The reels need their result before they are halted.
	ReelGame::SetupResult();
	reels->StopRollingImmediately();
}

Routine VadudodAvuzNormalGame::KnockIntoPlace(int column, int knocks)
{
	nearWin->PlayNearWinEffect(column);
	// Each pass moves the reel by one symbol, so -2 means two slides upwards.
	for(int left = abs(knocks); left; --left) {
		ShowBonusSymbolEffectInBounce(column);
		MachineSounds::Play("EFFECT_SCATTER_SHAKE");
		co_await Seconds(SHAKE_SECONDS);

		PlayDrums("hit");
		anim->Play("NormalGame_big_shake");
		MachineSounds::Play("EFFECT_SCATTER_SLIDE");
		reels->PlayCustomBounce(nullptr, nullptr, SLIDE_SECONDS, 1, {column},
			knocks > 0 ? ESlotsBounceDirection::FromTopToBottom : ESlotsBounceDirection::FromBottomToTop);
		// The reels wait while a window is open.
		co_await Until([reels = reels] { return reels->SlotsStates() == SlotsController::Idle; });
		co_await Seconds(KNOCK_PAUSE_SECONDS);
	}
	nearWin->RemoveNearWinEffect(column);
}

Routine VadudodAvuzNormalGame::BeatDrums(RewardKind kind)
{
	VadudodAvuzModel &model = VadudodAvuzModel::Inst();
	vector<int> winningColumns;
	// Reels full of wilds alone are not in this list and win no reward.
	for(int column : model.drumShow().fullWildOrBonusColumns) {
		// A reel is kept when its reward matches the kind: a multiple of 5 passes for COINS, a
		// negative reward for OTHER_GAMES.
		if(model.CheckTransToSpecialByColumn(column) == (kind == OTHER_GAMES))
			winningColumns.push_back(column);
	}
	if(winningColumns.empty())
		co_return;

	auto hasWon = [&winningColumns](int, int column) { return ranges::find(winningColumns, column) != winningColumns.end(); };
	// hasWon ignores the row, so the whole reel is celebrated.
	effects->Celebrate(model, hasWon);
	PlayDrums("roll");
	MachineSounds::Play("EFFECT_DRUM_BEAT");
	show.Begin();
	co_await show.Pause(BEAT_SECONDS);

	for(int column : winningColumns)
		FlyParticle(column);
	MachineSounds::Play("EFFECT_PRE_SHOW_REWARD");
	co_await show.Pause(FLIGHT_SECONDS);

	for(int column : winningColumns)
		rewards->GetSlotViewSymbol<VadudodAvuzRewardSymbol>(column, 0)->PlayRewardEffect();
	co_await show.Pause(BURST_SECONDS);

	show.End();
	PlayDrums("rest");
	effects->HideWinEffect();
}

Routine VadudodAvuzNormalGame::PlayBonusEffectWinSpecialGame()
{
	HideWins();
	if(vibrate)
		vibrate->Vibrate();
	co_await BeatDrums(OTHER_GAMES);
	// Reached even when BeatDrums finds no reel and returns at once, so the queue goes on.
	StartNextAction();
}

void VadudodAvuzNormalGame::FlyParticle(int column)
{
	auto isDrum = [column](int row) { return VadudodAvuzModel::Inst().FinalSymbol(column, row).code == VadudodAvuzDefine::SYMBOL_SCATTER; };
	int row = 0;
	// Stops at the first drum from the top. The last row is taken without a test, which keeps row
	// within the view.
	while(row + 1 < reels->SymbolViewCount && !isDrum(row))
		++row;
	const Vec3 from = reels->node->ToWorld(reels->CellPosition(column, row));
	const Vec3 to = rewards->GetSlotViewSymbol<VadudodAvuzRewardSymbol>(column, 0)->node->WorldPos();
	// Each spark leaves from the drum and ends at the reward above the same reel.
	MachineEffects::Fly(sparkTrail, sparkTrail->Parent(), from, to, FLIGHT_SECONDS);
}

void VadudodAvuzNormalGame::PlayDrums(const Text &state)
{
	for(Ref<Animator> drum : drums)
		drum->Play(state);
}

void VadudodAvuzNormalGame::ShowBonusSymbolEffectInBounce(int column)
{
	const int knocks = VadudodAvuzModel::Inst().Knocks();
	for(int row = 0; row < reels->SymbolViewCount; ++row) {
		// Before the first knock, result row 2 of a reel with 2 knocks sits in view row 0, and
		// result row 0 at -2, above the view.
		Ref<ReelSymbol> symbol = reels->GetSlotViewSymbol<ReelSymbol>(column, row - knocks);
		// Symbols that are switched off get no shaking effect.
		if(symbol->node->IsActive())
			effects->node->Get<VadudodAvuzEffectMgr>()->CreateSpecial(symbol, "shake");
	}
}

REFLECT(VadudodAvuzNormalGame, ReelGame)
{
	FIELDS(rewards, chains, anim, drums, Go_drummode, sparkTrail);
	METHODS(OnBtnChain);
	ON_EVENT("evt_bet_power_changed", OnEvtBetPowerChanged);
	// The model triggers this event at the end of SetupResultData, when the rewards and drumShow
	// are complete.
	ON_EVENT(VADUDODAVUZ_EVENT_TYPE::EVT_SETUP_COLUMN_RESULT_OK, OnEvtColumnResultOk);
	ON_EVENT(VADUDODAVUZ_EVENT_TYPE::EVT_FORTUNE_GAME_GET_SPECIAL, OnEvtWinSpecialGame);
}
}
