/*
 * Plays the firecracker game on two sets of reels: one catches firecrackers, the other runs
 * rewards below them. A spin is counted and rolls at once, its answer lets the reels stop, a reel
 * that catches is locked, and when all movement is over the action queue goes on. At the end
 * queued events pay the grand jackpot and then the rewards. That last routine holds the queue
 * locked while it stops the rewards, launches the firecrackers and pays what lies below them from
 * left to right.
 */
#include "ZivezaRevodBonusGame.h"

#include "Popup.h"
#include "Random.h"
#include "SlotsActionMgr.h"
#include "SlotsAudio.h"
#include "SlotsEffect.h"
#include "SlotsGameUITotalWin.h"
#include "SlotsWinActionsHandler.h"
#include "View.h"
#include "ZivezaRevodModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr int SPINS = 3;
	// How fast the rewards go, by the seconds since they hurry. They stop so late that they land as they slow down.
	constexpr pair<float, float> SPEEDS[]{{0, 60}, {0.2f, 500}, {0.9f, 500}, {1.2f, 1500}, {2.6f, 1500}, {2.9f, 400}, {3, 150}};
	constexpr float STOPS = 2;
	constexpr float AFTER_SPIN = 0.6f, LIGHTS = 0.1f, BURNS = 0.6f, LAUNCHES = 0.3f, BURST = 0.7f;
	constexpr float FLIGHT = 0.45f, COUNTS = 0.5f;

	ZivezaRevodModel &Model() { return ZivezaRevodModel::Inst(); }
	void Sound(const Text &name) { SlotsAudio::PlayMachineEffect(Model().GetAudioFile(name)); }

	// Runs in a straight line between two neighbouring keys: at 0.1 seconds it gives 60 + 440 *
	// 0.1 / 0.2 = 280. The keys must rise and start at 0, and the time must not be negative, or
	// there would be no key before the one found. After the last key its speed, 150, stays.
	float SpeedAt(float time)
	{
		auto next = ranges::find_if(SPEEDS, [time](const auto &key) { return key.first > time; });
		if(next == end(SPEEDS))
			return end(SPEEDS)[-1].second;
		auto [from, before] = next[-1];
		return before + (next->second - before) * (time - from) / (next->first - from);
	}
}

void ZivezaRevodBonusGame::OnCreate()
{
	firecrackerMachine->CreateController({this, &ZivezaRevodBonusGame::OnFirecarackerControllerMoveFinish}, {this, &ZivezaRevodBonusGame::OnFirecrackerUpdate},
		{this, &ZivezaRevodBonusGame::OnFirecarackerColumnBounce});
	rewardMachine->CreateController(nullptr, {this, &ZivezaRevodBonusGame::OnBonusRewardUpdate});
	// The model may already hold firecrackers from earlier spins, so their reels are locked before
	// the first roll.
	for(int column = 0; column < ZivezaRevodModel::FIRECRACKERS; ++column)
		if(Model().CheckBonusFirecrackerColumnResult(column))
			firecrackerMachine->LockSlotsColumn(column);
	rewardMachine->PlayRolling();
	RefreshLeftTimes();
	EventCenter::Trigger("evt_modify_show_zero", {true, true});
	SlotsAudio::PlayMachineMusic(Model().GetAudioFile("MUSIC_BONUS_BGM"));
}

// Nobody else would open what it has locked.
void ZivezaRevodBonusGame::OnDestroy()
{
	SlotsActionMgr::Inst().unLockAction();
	EventCenter::Trigger("evt_modify_show_zero", {false, false});
}

void ZivezaRevodBonusGame::OnFrame()
{
	// While a popup is listed, time stands still for both sets of reels and for the hurry as well,
	// so they go on where they were.
	float seconds = Popup::GetListViewCount() ? 0 : Time::FrameTime();
	if(hurry >= 0)
		rewardMachine->ModifyRollingSpeed(SpeedAt(hurry += seconds));
	firecrackerMachine->UpdateController(seconds);
	rewardMachine->UpdateController(seconds);
}

// Half of what goes by is empty.
void ZivezaRevodBonusGame::OnFirecrackerUpdate(SymbolInfo info)
{
	// Once a result is set, row 0 alone can show a firecracker; the rows around it stay empty.
	bool isThere = info.ResultRowIndex == SymbolInfo::ROLLING ? Random::Range(0, 2) == 1 : info.ResultRowIndex == 0 && Model().CheckBonusFirecrackerColumnResult(info.ColumnIndex);
	info.SymbolObj->Get<LineSymbol>()->Refresh({isThere ? int(ZivezaRevodModel::BONUS) : 0});
}

void ZivezaRevodBonusGame::OnBonusRewardUpdate(SymbolInfo info)
{
	// Each reward that rolls in moves the model one step along its strip, while a result is looked
	// up by its cell and moves nothing.
	info.SymbolObj->Get<LineReward>()->Refresh(info.ResultRowIndex == SymbolInfo::ROLLING ? Model().GetBonusRewardViewSymbol() : Model().GetBonusRewardResultSymbol(info.ResultRowIndex));
}

void ZivezaRevodBonusGame::RefreshLeftTimes()
{
	for(Ref<Lettering> count : leftCounts)
		count->text = to_string(max(Model().specialLeftCount, 0));
}

// It counts as played at once.
void ZivezaRevodBonusGame::OnStartSpin(Args)
{
	--Model().specialLeftCount;
	RefreshLeftTimes();
	firecrackerMachine->PlayRolling();
	Sound("EFFECT_BONUS_FIRECRACKER_ROLL");
}

void ZivezaRevodBonusGame::OnStopSpin(Args)
{
	// The flag is taken down with the first request, so a second press during the same spin does
	// nothing. It is up only after a correct answer.
	if(exchange(canStop, false))
		firecrackerMachine->StopRollingImmediately();
}

void ZivezaRevodBonusGame::OnEventGameStatusChanged(Args)
{
	SLOTS_GAME_STATUS status = SlotsModel::Inst().GetGameStatus();
	if(status != BACK_CORRECT && status != BACK_ERROR)
		return;
	canStop = status == BACK_CORRECT;
	// The reels are told to go to their result after a failed answer too, or they would roll on.
	// The model then still holds the earlier catches.
	firecrackerMachine->SetupResultDataOK();
	if(canStop)
		return;
	// The spin taken off at the start is given back. The number on show follows when the reels
	// have come to rest.
	++Model().specialLeftCount;
	firecrackerMachine->StopRolling();
}

void ZivezaRevodBonusGame::OnFirecarackerColumnBounce(int column)
{
	Sound("EFFECT_NORMAL_STOP");
	if(!Model().CheckBonusFirecrackerColumnResult(column))
		return;
	firecrackerMachine->LockSlotsColumn(column);
	Firecracker(column)->Play("BonusFirecracker_wait1");
	Sound("EFFECT_BONUS_FIRECRACKER_GET");
}

void ZivezaRevodBonusGame::OnFirecarackerControllerMoveFinish()
{
	RefreshLeftTimes();
	// A spin takes one off first, so a full count here means that the answer has set it back to
	// three. The status matters: a failed first spin also returns to three, from 2 + 1, and must
	// not be celebrated.
	if(Model().specialLeftCount == SPINS && SlotsModel::Inst().GetGameStatus() == BACK_CORRECT) {
		for(Ref<Lettering> count : leftCounts)
			count->node->Parent()->Get<Animator>()->Play("bao");
		Sound("EFFECT_BONUS_SPINS_INCREASE");
	}
	CallIn(&ZivezaRevodBonusGame::ShowReward, AFTER_SPIN);
}

void ZivezaRevodBonusGame::ShowReward()
{
	canStop = false;
	SlotsModel::Inst().SetGameStatus(SHOW_REWARD);
	SlotsActionMgr::Inst().refreshActionArray();
}

// Expects one of the negative jackpot rewards, since a plain multiple has no name to build on. For
// a reward of -2 the name "major" becomes the prefab "BonusWinMajor". The model gets name and sum
// before the window is opened.
Ref<Node> ZivezaRevodBonusGame::ShowJackpot(int reward)
{
	Text name = ZivezaRevodModel::JackpotOf(reward);
	Model().wheelJackpotType = name;
	Model().wheelJackpotWins = Model().WinOf(reward);
	name[0] = char(toupper(name[0]));
	return Popup::Show(Slots::Bundle("prefab"), "BonusWin" + name);
}

// All ten have been caught.
void ZivezaRevodBonusGame::OnEvtBonusGetGrandEffect(Args)
{
	SlotsWinActionsHandler::TriggerCustomizeRefreshEffect(Model().WinOf(ZivezaRevodModel::GRAND), COUNTS);
	// Without a window nothing would close later, so the queue is moved on here.
	if(!ShowJackpot(ZivezaRevodModel::GRAND))
		SlotsActionMgr::Inst().refreshActionArray();
}

void ZivezaRevodBonusGame::OnEvtBonusRewardResultEffect(Args) { Run(&ZivezaRevodBonusGame::StopRewards); }

// Jackpots open windows meanwhile, and when these close, nothing else may begin yet.
Routine ZivezaRevodBonusGame::StopRewards()
{
	SlotsActionMgr::Inst().lockAction();
	// From 0 upwards OnFrame drives the speed by the table; the value before, -1, leaves it alone.
	hurry = 0;
	rewardMachine->LengthenRollingTime(STOPS);
	rewardMachine->SetupResultDataOK();
	Sound("EFFECT_BONUS_REWEARD_ROLL");
	co_await Until([reels = rewardMachine] { return reels->SlotsStates() == SlotsController::Idle; });
	co_await LaunchFirecrackers();
	// Firecracker i hangs over cell i + 1, so the first pays cell 1. Each payment is awaited
	// before the next begins, which keeps the sums and the jackpot windows in order.
	for(int i = 0; i < ZivezaRevodModel::FIRECRACKERS; ++i)
		if(Model().CheckBonusFirecrackerColumnResult(i))
			co_await PayReward(i + 1);
	// The queue must be unlocked before it is refreshed, for the refresh is what starts the next
	// action.
	SlotsActionMgr::Inst().unLockAction();
	SlotsActionMgr::Inst().refreshActionArray();
}

// The first and the last reward lie below none of them.
Routine ZivezaRevodBonusGame::LaunchFirecrackers()
{
	vector<int> caught;
	for(int i = 0; i < ZivezaRevodModel::FIRECRACKERS; ++i)
		if(Model().CheckBonusFirecrackerColumnResult(i))
			caught.push_back(i);
	for(int i : caught) {
		Firecracker(i)->Play("BonusFirecracker_ignite1");
		Sound("EFFECT_BONUS_FIRECRACKER_READY");
		co_await Seconds(LIGHTS);
	}
	co_await Seconds(BURNS);
	// Cell 0 asks for firecracker -1, which the model answers with false like any other outside
	// its list, so the end cells turn gray without a case of their own.
	for(int cell = 0; cell < rewardMachine->SymbolViewCount; ++cell)
		if(!Model().CheckBonusFirecrackerColumnResult(cell - 1))
			Reward(cell)->anim->Play("gray");
	for(int i : caught) {
		Firecracker(i)->Play("BonusFirecracker_launch");
		Reward(i + 1)->anim->Play("BonusReward_show");
		SlotsEffect::ShakeFor(0.25f, 7);
		Sound("EFFECT_BONUS_LAUNCH");
		Sound("EFFECT_BONUS_REWARD_SHOW");
		co_await Seconds(LAUNCHES);
	}
	co_await Seconds(BURST);
}

Routine ZivezaRevodBonusGame::PayReward(int cell)
{
	Ref<LineReward> reward = Reward(cell);
	reward->anim->Play("BonusReward_hide");
	SlotsEffect::Fly(tuowei_lizi, Popup::Root(), reward->node->WorldPos(), SlotsGameUITotalWin::totalWinPos, FLIGHT);
	Sound("EFFECT_BONUS_REWARD_FLY");
	co_await Seconds(FLIGHT);
	// The sum counts up only once the sparks have arrived.
	SlotsWinActionsHandler::TriggerCustomizeRefreshEffect(Model().WinOf(reward->Multiple()), COUNTS);
	if(reward->Multiple() < 0) {
		Ref<Node> window = ShowJackpot(reward->Multiple());
		// Goes on when the window is gone. If it never opened, the reference is empty from the
		// start and there is no wait.
		co_await Until([window] { return !window; });
	}
	// Leaves the sum time to finish counting before the next reward flies.
	co_await Seconds(COUNTS);
}

REFLECT(ZivezaRevodBonusGame, Component)
{
	FIELDS(firecrackerMachine, rewardMachine, leftCounts, tuowei_lizi);
	HEARS("evt_start_spin", OnStartSpin);
	HEARS("evt_stop_spin", OnStopSpin);
	HEARS("evt_status_changed", OnEventGameStatusChanged);
	HEARS("evt_bonus_get_grand_effect", OnEvtBonusGetGrandEffect);
	HEARS("evt_bonus_reward_result_effect", OnEvtBonusRewardResultEffect);
}
}
