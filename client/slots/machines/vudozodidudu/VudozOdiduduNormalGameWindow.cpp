/*
 * Runs the reels of both the normal and the free games, mostly by setting their rolling speed. A
 * free spin starts with the reels held still; RefreshJackpotText shows the new multiplier and then
 * lets them go, and SetupResult adds the time lost. As columns land they are checked for scatters,
 * and four in a row start the drum mode, which speeds up the last reel until it lands or the
 * player stops it.
 */
#include "VudozOdiduduNormalGameWindow.h"

#include "Popup.h"
#include "View.h"
#include "VudozOdiduduEffectMgr.h"
#include "VudozOdiduduModel.h"

using namespace std;

namespace NS_SLOTS {
using Events = FRUIT_MACHINE_EVENT_TYPE;

namespace {
	constexpr float SPEED = 2500, DRUM_SPEED = 3600;
	constexpr int LAST_COLUMN = VudozOdiduduDefine::kNearWinScatterCount;
	constexpr float NUMBER_DELAY = 0.2f, NUMBER_PAUSE = 0.35f;
}

void VudozOdiduduNormalGameWindow::SwitchGameType()
{
	ReelGame::SwitchGameType();
	bool isFree = SlotsModel::Inst().GetGameType() == FREE_GAME;
	FreeNumParent->SetActive(isFree);
	sign->SetActive(!isFree);
	if(isFree)
		SetFreeNumber(VudozOdiduduModel::Inst().TotalNumber);
	// Switching these also starts or restores the music, through their OnEnable and OnDisable.
	normalAudio->SetEnabled(!isFree);
	freeAudio->SetEnabled(isFree);
	ShowDrumModeEffect(false);
}

// In free games the board shows the multiplier before the reels turn.
void VudozOdiduduNormalGameWindow::OnStartSpin(Args args)
{
	ReelGame::OnStartSpin(args);
	// Speed 0 holds the reels until RefreshJackpotText or StopWithoutResult sets them going.
	reels->ModifyRollingSpeed(SlotsModel::Inst().GetGameType() == FREE_GAME ? 0 : SPEED);
}

Routine VudozOdiduduNormalGameWindow::RefreshJackpotText()
{
	FreeNumParent->Get<Animator>()->Play("grow");
	co_await Seconds(NUMBER_DELAY);
	SetFreeNumber(VudozOdiduduModel::Inst().TotalNumber);
	MachineSound("EFFECT_MULTIPLY");
	co_await Seconds(NUMBER_PAUSE);
	reels->ModifyRollingSpeed(SPEED);
}

void VudozOdiduduNormalGameWindow::SetupResult()
{
	ReelGame::SetupResult();
	// Makes up for the 0.55 s in which the reels stood still for the number, and adds turnsFor.
	if(SlotsModel::Inst().GetGameType() == FREE_GAME)
		reels->LengthenRollingTime(NUMBER_DELAY + NUMBER_PAUSE + turnsFor);
}

void VudozOdiduduNormalGameWindow::StopWithoutResult()
{
	// A free spin may still be held at speed 0 when it has to stop.
	reels->ModifyRollingSpeed(SPEED);
	ReelGame::StopWithoutResult();
}

// Before the first free game the multiplier is 1.
void VudozOdiduduNormalGameWindow::SetFreeNumber(int number)
{
	FreeNum->text = to_string(max(number, 1)) + "x";
	// The colour changes at 10 and again at 20.
	FreeNum->color = Colour::Parse(number < 10 ? "65FAFF" : number < 20 ? "F6FF00" : "FF5A3C");
}

void VudozOdiduduNormalGameWindow::ShowDrumModeEffect(bool on)
{
	// The speed is set even if the mode does not change. The effects below are touched on a change
	// alone, so that turning off what is already off does not wipe a win display.
	reels->ModifyRollingSpeed(on ? DRUM_SPEED : SPEED);
	if(drummode->IsActive() == on)
		return;
	drummode->SetActive(on);
	if(on)
		effects->node->Get<VudozOdiduduEffectMgr>()->ShowStars(Model());
	else
		effects->HideWinEffect();
}

void VudozOdiduduNormalGameWindow::OnStopSpin(Args args)
{
	ShowDrumModeEffect(false);
	ReelGame::OnStopSpin(args);
}

// Each star sounds higher, as long as no reel is without one.
void VudozOdiduduNormalGameWindow::OnColumnBounce(int column)
{
	const VudozOdiduduModel &model = VudozOdiduduModel::Inst();
	ReelGame::OnColumnBounce(column);
	if(model.CheckFreeGame(column + 1))
		MachineSound("EFFECT_SCATTER_STAY", column + 1);
	// Columns count from 0. When column 3 lands, scatters on reels 0 to 3 turn the mode on, unless
	// the player stopped the reels early; when column 4 lands, the same line turns it off.
	if(column >= LAST_COLUMN - 1)
		ShowDrumModeEffect(column == LAST_COLUMN - 1 && model.CheckFreeGame(LAST_COLUMN) && !reels->IsStoppedEarly());
}

float VudozOdiduduNormalGameWindow::ShowAfterStop()
{
	ShowDrumModeEffect(false);
	return VudozOdiduduModel::Inst().CheckFreeGame() ? 0.4f : 0;
}

void VudozOdiduduNormalGameWindow::OnEventTransition(Args)
{
	// If the popup cannot be shown, the actions go on at once, or the queue would wait for a
	// window that never came.
	if(!Popup::Show(Slots::Bundle("prefab"), "guochang_animation"))
		RefreshAction();
}

// The event's first argument is the wait in seconds.
void VudozOdiduduNormalGameWindow::OnDelayTime(Args args) { CallIn(&VudozOdiduduNormalGameWindow::RefreshAction, args.At(0).As<float>()); }

REFLECT(VudozOdiduduSymbol, ReelSymbol) {}

REFLECT(VudozOdiduduNormalGameWindow, ReelGame)
{
	FIELDS(drummode, FreeNumParent, sign, FreeNum, normalAudio, freeAudio);
	ON_EVENT(Events::EVT_GET_FREE_GAME_EFFECT, OnShowGetFreeGameEffect);
	ON_EVENT(Events::EVT_GET_FREE_GAME_TRANSITION, OnEventTransition);
	ON_EVENT(Events::EVT_FREE_GAME_DELAY, OnDelayTime);
	ON_EVENT(Events::EVT_FREE_GAME_COUNT, OnRefreshJackpotText);
}
}
