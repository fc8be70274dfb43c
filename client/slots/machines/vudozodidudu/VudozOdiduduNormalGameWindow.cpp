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
	constexpr int LAST = VudozOdiduduDefine::kNearWinScatterCount;
	// The board draws back, shows the new number, and comes to rest.
	constexpr float BEFORE_NUMBER = 0.2f, AFTER_NUMBER = 0.35f;
}

void VudozOdiduduNormalGameWindow::SwitchGameType()
{
	ReelGame::SwitchGameType();
	bool isFree = SlotsModel::Inst().GetGameType() == FREE_GAME;
	FreeNumParent->SetActive(isFree);
	sign->SetActive(!isFree);
	if(isFree)
		SetFreeNumber(VudozOdiduduModel::Inst().TotalNumber);
	normalAudio->SetEnabled(!isFree);
	freeAudio->SetEnabled(isFree);
	ShowDrumModeEffect(false);
}

// A free game says what it counts before its reels turn.
void VudozOdiduduNormalGameWindow::OnStartSpin(Args args)
{
	ReelGame::OnStartSpin(args);
	reels->ModifyRollingSpeed(SlotsModel::Inst().GetGameType() == FREE_GAME ? 0 : SPEED);
}

Routine VudozOdiduduNormalGameWindow::RefreshJackpotText()
{
	FreeNumParent->Get<Animator>()->Play("grow");
	co_await Seconds(BEFORE_NUMBER);
	SetFreeNumber(VudozOdiduduModel::Inst().TotalNumber);
	MachineSound("EFFECT_MULTIPLY");
	co_await Seconds(AFTER_NUMBER);
	reels->ModifyRollingSpeed(SPEED);
}

void VudozOdiduduNormalGameWindow::SetupResult()
{
	ReelGame::SetupResult();
	if(SlotsModel::Inst().GetGameType() == FREE_GAME)
		reels->LengthenRollingTime(BEFORE_NUMBER + AFTER_NUMBER + turnsFor);
}

void VudozOdiduduNormalGameWindow::StopWithoutResult()
{
	reels->ModifyRollingSpeed(SPEED);
	ReelGame::StopWithoutResult();
}

// Wins count once before the first of them.
void VudozOdiduduNormalGameWindow::SetFreeNumber(int number)
{
	FreeNum->text = to_string(max(number, 1)) + "x";
	FreeNum->color = Colour::Parse(number < 10 ? "65FAFF" : number < 20 ? "F6FF00" : "FF5A3C");
}

void VudozOdiduduNormalGameWindow::ShowDrumModeEffect(bool on)
{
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

// Each star rings higher, as long as the row is unbroken.
void VudozOdiduduNormalGameWindow::OnColumnBounce(int column)
{
	const VudozOdiduduModel &model = VudozOdiduduModel::Inst();
	ReelGame::OnColumnBounce(column);
	if(model.CheckFreeGame(column + 1))
		MachineSound("EFFECT_SCATTER_STAY", column + 1);
	if(column >= LAST - 1)
		ShowDrumModeEffect(column == LAST - 1 && model.CheckFreeGame(LAST) && !reels->IsStoppedEarly());
}

float VudozOdiduduNormalGameWindow::ShowAfterStop()
{
	ShowDrumModeEffect(false);
	return VudozOdiduduModel::Inst().CheckFreeGame() ? 0.4f : 0;
}

void VudozOdiduduNormalGameWindow::OnEventTransition(Args)
{
	if(!Popup::Show(Slots::Bundle("prefab"), "guochang_animation"))
		RefreshAction();
}

void VudozOdiduduNormalGameWindow::OnDelayTime(Args args) { CallIn(&VudozOdiduduNormalGameWindow::RefreshAction, args.At(0).As<float>()); }

REFLECT(VudozOdiduduSymbol, ReelSymbol) {}
REFLECT(VudozOdiduduNormalGameWindow, ReelGame)
{
	FIELDS(drummode, FreeNumParent, sign, FreeNum, normalAudio, freeAudio);
	HEARS(Events::EVT_GET_FREE_GAME_EFFECT, OnShowGetFreeGameEffect);
	HEARS(Events::EVT_GET_FREE_GAME_TRANSITION, OnEventTransition);
	HEARS(Events::EVT_FREE_GAME_DELAY, OnDelayTime);
	HEARS(Events::EVT_FREE_GAME_COUNT, OnRefreshJackpotText);
}
}
