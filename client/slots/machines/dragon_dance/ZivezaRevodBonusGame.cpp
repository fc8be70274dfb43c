/*
 * Runs the firecracker reels together with the strip of rewards below them, and pays the rewards
 * at the end. Each catch marks its cell, updates the count and lets a dragon snap. The frame
 * handler drives the strip throughout, and follows the speed curve only while fastSeconds has a
 * value. The event for the results starts StopRewards, which lands the strip, sets off the
 * firecrackers and pays their rewards one after another, and only then lets the next action begin.
 * The model says which cells are held and what they win; the reels say what has already landed.
 */
#include "ZivezaRevodBonusGame.h"

#include "ZivezaRevodModel.h"
#include "client/View.h"
#include "client/slots/bar/SlotsGameUITotalWin.h"
#include "client/slots/framework/MachineEffects.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsEffect.h"
#include "client/slots/framework/SlotsWinActionsHandler.h"
#include "client/slots/games/MachineJackpots.h"
#include "client/ui/windows/Popup.h"
#include "engine/anim/Tween.h"
#include "engine/core/Random.h"

using namespace std;

namespace NS_DRAGON_DANCE {
namespace {
	// The strip's speed at some moments; between two of them it changes evenly. The strip is told to stop so late that it slows down as
	// it lands.
	struct SpeedKey {
		float seconds, speed;
	};
	constexpr SpeedKey SPEEDS[]{{0, 60}, {0.2f, 500}, {0.9f, 500}, {1.2f, 1500}, {2.6f, 1500}, {2.9f, 400}, {3, 150}};
	constexpr float STOP_DELAY_SECONDS = 2;
	constexpr float COUNT_SECONDS = 0.5f;

	float SpeedAt(float seconds)
	{
		// Finds the first key that is still ahead, so the one before it has been passed. Seconds
		// must not be negative, or there would be no key before. At 1.05 seconds, halfway from 500
		// to 1500, the speed is 1000; from 3 seconds on it stays at 150.
		const SpeedKey *next = ranges::find_if(SPEEDS, [seconds](const SpeedKey &key) { return key.seconds > seconds; });
		const SpeedKey &last = *prev(next);
		if(next == end(SPEEDS))
			return last.speed;
		return last.speed + (next->speed - last.speed) * (seconds - last.seconds) / (next->seconds - last.seconds);
	}
}

void ZivezaRevodBonusGame::OnCreate()
{
	HoldGame::OnCreate();
	// No handler for the stop is given, as StopRewards watches the state of the strip itself.
	rewardMachine->CreateController(nullptr, {this, &ZivezaRevodBonusGame::OnBonusRewardUpdate});
	rewardMachine->PlayRolling();
	// Cells that are held when the game opens get their marks here, since OnCatch adds them only
	// for new ones.
	for(int cell : HeldCells())
		marks->Child(cell)->SetActive(true);
	ShowCaught();
}

void ZivezaRevodBonusGame::OnFrame()
{
	HoldGame::OnFrame();
	const float seconds = SlotsController::FrameSeconds();
	// Without a value the speed is left alone, but the strip still has to be updated below, or it
	// would stand still.
	if(fastSeconds) {
		*fastSeconds += seconds;
		rewardMachine->ModifyRollingSpeed(SpeedAt(*fastSeconds));
	}
	rewardMachine->UpdateController(seconds);
}

// All ten firecrackers are caught.
void ZivezaRevodBonusGame::OnEvtBonusGetGrandEffect()
{
	SlotsWinActionsHandler::TriggerCustomizeRefreshEffect(Model().JackpotCoins(Jackpot::GRAND), COUNT_SECONDS);
	// A window starts the next action when it closes. If none opens, that has to be done here, or
	// the game would wait forever.
	if(!OpenJackpotWindow(Jackpot::GRAND))
		SlotsActionMgr::Inst().refreshActionArray();
}

void ZivezaRevodBonusGame::OnEvtBonusRewardResultEffect() { Run(&ZivezaRevodBonusGame::StopRewards); }
int ZivezaRevodBonusGame::SpinsLeft() const { return ZivezaRevodModel::Inst().game().spinsLeft; }
bool ZivezaRevodBonusGame::IsHeld(int cell) const { return ZivezaRevodModel::Inst().CheckBonusFirecrackerColumnResult(cell); }

MachineModel::CellView ZivezaRevodBonusGame::ResultView(int cell) { return {IsHeld(cell) ? int(ZivezaRevodDefine::SYMBOL_BONUS) : 0}; }

// Half of the passing cells are empty.
MachineModel::CellView ZivezaRevodBonusGame::RollingView(int) { return {Random::Range(0, 2) ? int(ZivezaRevodDefine::SYMBOL_BONUS) : 0}; }

void ZivezaRevodBonusGame::OnCatch(int cell)
{
	Firecracker(cell)->PlayShowAnim();
	marks->Child(cell)->SetActive(true);
	SnapAt(cell);
	ShowCaught();
	caughtCount->node->Parent()->Get<Animator>()->Play("bao");
	MachineSounds::Play("EFFECT_BONUS_FIRECRACKER_GET");
}

void ZivezaRevodBonusGame::OnBonusRewardUpdate(SymbolInfo info)
{
	ZivezaRevodModel &model = ZivezaRevodModel::Inst();
	const optional<int> row = info.ResultRowIndex;
	// Only cells of the result have a row; those that just pass by get a reward for show.
	int reward = row ? model.GetBonusRewardResultSymbol(*row) : model.GetBonusRewardViewSymbol();
	info.SymbolObj->Get<ZivezaRevodBonusReward>()->Refresh(reward);
}

Ref<Node> ZivezaRevodBonusGame::OpenJackpotWindow(Jackpot jackpot)
{
	return JackpotWindow::Open(Jackpots::WindowFor("BonusWin", jackpot), {jackpot, Model().JackpotCoins(jackpot)});
}

void ZivezaRevodBonusGame::ShowCaught()
{
	int firecrackers = 0;
	// Counts locked reels and not IsHeld, which already knows the result while a reel is still
	// spinning and would give the catch away.
	for(int cell = 0; cell < CellCount(); ++cell)
		firecrackers += cellReels->IsLocked(cell);
	caughtCount->text = to_string(firecrackers);
}

// The dragon above the reel snaps at its firecracker, unless it is still on its way back from the last one.
void ZivezaRevodBonusGame::SnapAt(int cell)
{
	constexpr float SNAP_SECONDS = 0.18f, RETURN_SECONDS = 0.45f;
	constexpr float OFFSET_Y = 40;
	// With ten firecrackers, cells 0 to 4 belong to the first dragon and 5 to 9 to the second.
	const int side = cell < ZivezaRevodModel::FIRECRACKERS / 2 ? 0 : 1;
	// Sets the flag and reads its old value in one step. A dragon is away for 0.63 seconds; if it
	// could start again in that time, home would be read in mid-flight and it would never come
	// back to its own place.
	if(exchange(isSnapping[side], true))
		return;

	Ref<Node> dragon = dancers->Child(side);
	const Vec3 home = dragon->localPos;
	const Vec3 target = dancers->ToLocal(Firecracker(cell)->node->WorldPos());
	auto snap = MoveTo(SNAP_SECONDS, Vec2{target.x, target.y + OFFSET_Y})->Ease(EaseType::QuadOut);
	auto goBack = MoveTo(RETURN_SECONDS, Vec2{home.x, home.y})->Ease(EaseType::QuadInOut);
	auto end = CallFunc(this, [this, side] { isSnapping[side] = false; });
	RunAction(dragon, Rivu::Sequence({snap, goBack, end}));
}

Routine ZivezaRevodBonusGame::StopRewards()
{
	{
		// The windows of jackpots would start the next action when they close.
		const ActionLock lock;
		// Zero starts the speed curve in OnFrame from its first key; only an empty value means
		// that the strip is not driven.
		fastSeconds = 0;
		chaseLights->SetActive(true);
		rack->Play("prizes");
		rewardMachine->LengthenRollingTime(STOP_DELAY_SECONDS);
		rewardMachine->SetupResultDataOK();
		MachineSounds::Play("EFFECT_BONUS_REWEARD_ROLL");
		// The rewards below the firecrackers are read from the strip's cells, so it must stand
		// before any of them is shown or paid.
		co_await Until([reels = rewardMachine] { return reels->SlotsStates() == SlotsController::Idle; });
		fastSeconds.reset();
		chaseLights->SetActive(false);

		co_await LaunchFirecrackers();
		for(int cell : HeldCells())
			co_await PayReward(cell);
	}
	// The lock ended with the block above, so this is the one call that moves on, after the last
	// reward is paid.
	SlotsActionMgr::Inst().refreshActionArray();
}

Routine ZivezaRevodBonusGame::LaunchFirecrackers()
{
	// From one firecracker that is lit, or goes off, to the next.
	constexpr float LIGHT_INTERVAL_SECONDS = 0.1f, LAUNCH_INTERVAL_SECONDS = 0.3f;
	constexpr float BURN_SECONDS = 0.6f, BURST_SECONDS = 0.7f;
	const vector<int> caughtCells = HeldCells();
	for(int cell : caughtCells) {
		Firecracker(cell)->PlayAnimBeforeLaunch();
		MachineSounds::Play("EFFECT_BONUS_FIRECRACKER_READY");
		co_await Seconds(LIGHT_INTERVAL_SECONDS);
	}
	// Counts from the last one lit, so the first burns longer. With three caught, they are lit at
	// 0, 0.1 and 0.2 seconds, and go off at 0.9, 1.2 and 1.5.
	co_await Seconds(BURN_SECONDS);

	// The rewards at both ends lie beside the firecrackers.
	Reward(-1)->GrayedSelf();
	// Everything that wins nothing turns gray before the first launch, so the rewards still bright
	// are those to be paid.
	Reward(CellCount())->GrayedSelf();
	for(int cell = 0; cell < CellCount(); ++cell) {
		if(!IsHeld(cell))
			Reward(cell)->GrayedSelf();
	}

	for(int cell : caughtCells) {
		Firecracker(cell)->PlayLaunchAnim();
		Reward(cell)->PlayShowAnim();
		SlotsEffect::ShakeFor({.seconds = 0.25f, .strength = 7});
		MachineSounds::Play("EFFECT_BONUS_LAUNCH");
		MachineSounds::Play("EFFECT_BONUS_REWARD_SHOW");
		co_await Seconds(LAUNCH_INTERVAL_SECONDS);
	}

	rack->Play("dance");
	co_await Seconds(BURST_SECONDS);
}

Routine ZivezaRevodBonusGame::PayReward(int cell)
{
	constexpr float FLIGHT_SECONDS = 0.45f;
	Ref<ZivezaRevodBonusReward> reward = Reward(cell);
	// The copy is made before the original plays its hiding animation.
	ShowCounted(reward->node);
	reward->PlayHideAnim();

	MachineEffects::Fly(sparkTrail, Popup::Root(), reward->node->WorldPos(), SlotsGameUITotalWin::Place()->WorldPos(), FLIGHT_SECONDS);
	MachineSounds::Play("EFFECT_BONUS_REWARD_FLY");
	co_await Seconds(FLIGHT_SECONDS);

	// The sum starts to count when the spark arrives, with the same call for a multiple and for a
	// jackpot.
	SlotsWinActionsHandler::TriggerCustomizeRefreshEffect(ZivezaRevodModel::Inst().WinOf(reward->multiple), COUNT_SECONDS);
	if(const optional<Jackpot> jackpot = ZivezaRevodModel::JackpotOf(reward->multiple)) {
		Ref<Node> window = OpenJackpotWindow(*jackpot);
		// The reference turns null when the window closes. If none opened it is null at once, so
		// the routine does not hang.
		co_await Until([window] { return !window; });
	}
	// Lets the count finish before the next reward starts its own.
	co_await Seconds(COUNT_SECONDS);
}

// Shows the reward between the dragons, in place of the last one.
void ZivezaRevodBonusGame::ShowCounted(Ref<Node> reward)
{
	constexpr float SHOWN_SCALE = 2.1f;
	constexpr float RISE_SECONDS = 0.3f;
	DestroyChildren(countedReward);
	// The frame carries the flight and the growth, so that the copy can play its own animation
	// inside it.
	Ref<Node> frame = NewNode("reward", countedReward);
	Ref<Node> shown = Instantiate(reward, frame);
	shown->localPos = {};
	shown->Get<ZivezaRevodBonusReward>()->PlayShowAnim();
	// Starts where the reward lies on the strip; the move to zero then brings it to the middle of
	// countedReward.
	frame->localPos = countedReward->ToLocal(reward->WorldPos());
	Tween::Move(frame, {}, RISE_SECONDS)->Ease(EaseType::CubicOut);
	Tween::Scale(frame, SHOWN_SCALE, RISE_SECONDS)->Ease(EaseType::CubicOut);
}

REFLECT(ZivezaRevodBonusFirecracker, ReelSymbol) {}
REFLECT(ZivezaRevodBonusReward, RewardPlate) {}

REFLECT(ZivezaRevodBonusGame, HoldGame)
{
	FIELDS(rewardMachine, rack, chaseLights, marks, caughtCount, countedReward, dancers, sparkTrail);
	ON_EVENT(ZIVEZAREVOD_EVENT_TYPE::EVT_BONUS_GET_GRAND_EFFECT, OnEvtBonusGetGrandEffect);
	ON_EVENT(ZIVEZAREVOD_EVENT_TYPE::EVT_BONUS_REWARD_RESULT_EFFECT, OnEvtBonusRewardResultEffect);
}
}
