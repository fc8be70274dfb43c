/*
 * Runs the reels and adds two shows to them. In free games a spin begins at speed 0; the count
 * event then raises the multiplier on its board and sets the reels going, while SetupResult makes
 * their time longer to match. When the first four reels all have a star, the last one turns faster
 * and the stars light up until it stops. Both shows change the same rolling speed, so each way out
 * of them has to set it back.
 */
#include "VudozOdiduduNormalGameWindow.h"

#include "VudozOdiduduEffectMgr.h"
#include "VudozOdiduduModel.h"
#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float ROLLING_SPEED = 2500, LAST_REEL_SPEED = 3600;
	// Columns count from 0, so the number of reels before the last one is also the last one's
	// index.
	constexpr int LAST_COLUMN = VudozOdiduduDefine::kNearWinScatterCount;
	constexpr float NUMBER_DELAY_SECONDS = 0.2f, NUMBER_PAUSE_SECONDS = 0.35f;
	constexpr float STARS_PAUSE_SECONDS = 0.4f;

	const char *ColorOf(int multiplier)
	{
		// 9 still has the first color, 10 to 19 the second, and 20 and more the third.
		if(multiplier < 10)
			return "65FAFF";
		return multiplier < 20 ? "F6FF00" : "FF5A3C";
	}
}

// In free games the board shows the multiplier before the reels turn.
void VudozOdiduduNormalGameWindow::OnStartSpin()
{
	ReelGame::OnStartSpin();
	// RefreshJackpotText ends this standstill once the new multiplier has been seen.
	reels->ModifyRollingSpeed(SlotsModel::Inst().GetGameType() == FREE_GAME ? 0 : ROLLING_SPEED);
}

void VudozOdiduduNormalGameWindow::OnStopSpin()
{
	ShowDrumModeEffect(false);
	ReelGame::OnStopSpin();
}

void VudozOdiduduNormalGameWindow::OnEventTransition()
{
	// When the transition can't be shown, the queue goes on from here instead of waiting for it.
	if(!Popup::Show(Slots::Bundle("prefab"), "guochang_animation"))
		StartNextAction();
}

void VudozOdiduduNormalGameWindow::OnDelayTime(float seconds) { CallIn(&VudozOdiduduNormalGameWindow::StartNextAction, seconds); }

void VudozOdiduduNormalGameWindow::SetupResult()
{
	ReelGame::SetupResult();
	// The reels stand still for 0.2 + 0.35 = 0.55 seconds while the board changes. Without the
	// extra time they would have that much less left to turn.
	if(SlotsModel::Inst().GetGameType() == FREE_GAME)
		reels->LengthenRollingTime(NUMBER_DELAY_SECONDS + NUMBER_PAUSE_SECONDS + minTurnSeconds);
}

void VudozOdiduduNormalGameWindow::StopWithoutResult()
{
	// The standstill of a free game may still hold when no result comes, so the speed is restored
	// before the reels are stopped.
	reels->ModifyRollingSpeed(ROLLING_SPEED);
	ReelGame::StopWithoutResult();
}

void VudozOdiduduNormalGameWindow::SwitchGameType()
{
	ReelGame::SwitchGameType();
	const bool isFree = SlotsModel::Inst().GetGameType() == FREE_GAME;
	FreeNumParent->SetActive(isFree);
	sign->SetActive(!isFree);
	if(isFree)
		SetFreeNumber(VudozOdiduduModel::Inst().TotalNumber());
	// One of the two is enabled at a time. Disabling the other also tidies up after it: the band
	// stops, or volume and pitch go back to normal.
	normalAudio->SetEnabled(!isFree);
	freeAudio->SetEnabled(isFree);
	ShowDrumModeEffect(false);
}

// Each star sounds higher, as long as no reel is without one.
void VudozOdiduduNormalGameWindow::OnColumnBounce(int column)
{
	const VudozOdiduduModel &model = VudozOdiduduModel::Inst();
	ReelGame::OnColumnBounce(column);
	// After column 2 the first three reels need a star each, and the sound gets the number 3. One
	// reel without a star silences all that follow.
	if(model.CheckFreeGame(column + 1))
		MachineSounds::Play("EFFECT_SCATTER_STAY", column + 1);
	// Column 3 turns the effect on if all four reels have a star and the player hasn't stopped
	// them early. Column 4 fails the first test and so turns it off.
	if(column >= LAST_COLUMN - 1)
		ShowDrumModeEffect(column == LAST_COLUMN - 1 && model.CheckFreeGame(LAST_COLUMN) && !reels->IsStoppedEarly());
}

Routine VudozOdiduduNormalGameWindow::ShowAfterStop()
{
	ShowDrumModeEffect(false);
	// The short pause lets the stars be seen, but only when every reel has one.
	if(VudozOdiduduModel::Inst().CheckFreeGame())
		co_await Seconds(STARS_PAUSE_SECONDS);
}

void VudozOdiduduNormalGameWindow::ShowDrumModeEffect(bool on)
{
	// The speed is set before the early return: the effect may be off already while the reels
	// still have another speed.
	reels->ModifyRollingSpeed(on ? LAST_REEL_SPEED : ROLLING_SPEED);
	// This is called with false many times in a spin. Without this test each call would also hide
	// win effects that have nothing to do with the last star.
	if(lastStar->IsActive() == on)
		return;

	lastStar->SetActive(on);
	if(on)
		effects->node->Get<VudozOdiduduEffectMgr>()->ShowStars(Model());
	else
		effects->HideWinEffect();
}

// Before the first free game the multiplier is 1.
void VudozOdiduduNormalGameWindow::SetFreeNumber(int number)
{
	// A number of 0 is shown as "x1". The color takes the raw number, which makes no difference,
	// as both are below 10.
	FreeNum->text = "x" + to_string(max(number, 1));
	FreeNum->color = Color::Parse(ColorOf(number));
}

Routine VudozOdiduduNormalGameWindow::RefreshJackpotText()
{
	FreeNumParent->Get<Animator>()->Play("grow");
	// The text changes 0.2 seconds into the board's growth, not at its start.
	co_await Seconds(NUMBER_DELAY_SECONDS);
	SetFreeNumber(VudozOdiduduModel::Inst().TotalNumber());
	MachineSounds::Play("EFFECT_MULTIPLY");
	co_await Seconds(NUMBER_PAUSE_SECONDS);
	// Only now, 0.55 seconds after the start, do the reels of a free game begin to turn.
	reels->ModifyRollingSpeed(ROLLING_SPEED);
}

REFLECT(VudozOdiduduSymbol, ReelSymbol) {}

REFLECT(VudozOdiduduNormalGameWindow, ReelGame)
{
	FIELDS(lastStar, FreeNumParent, sign, FreeNum, normalAudio, freeAudio);
	ON_EVENT(FRUIT_MACHINE_EVENT_TYPE::EVT_GET_FREE_GAME_EFFECT, OnShowGetFreeGameEffect);
	ON_EVENT(FRUIT_MACHINE_EVENT_TYPE::EVT_GET_FREE_GAME_TRANSITION, OnEventTransition);
	ON_EVENT(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_GAME_DELAY, OnDelayTime);
	ON_EVENT(FRUIT_MACHINE_EVENT_TYPE::EVT_FREE_GAME_COUNT, OnRefreshJackpotText);
}
}
