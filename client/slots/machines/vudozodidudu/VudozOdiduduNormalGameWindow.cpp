#include "VudozOdiduduNormalGameWindow.h"

#include "SlotsAudio.h"
#include "View.h"
#include "VudozOdiduduModel.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr float SPEED = 2500, DRUM_SPEED = 3600;
	constexpr int LAST = 4;
}

void VudozOdiduduEffectMgr::HideWinEffect()
{
	WinEffects::HideWinEffect();
	mask->SetActive(false);
}

void VudozOdiduduEffectMgr::ShowCells(MachineModel &model, const Cells &marked)
{
	WinEffects::ShowCells(model, marked);
	mask->SetActive(true);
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

// Each free game counts more than the last one, and says so while its reels turn.
void VudozOdiduduNormalGameWindow::SetupResult()
{
	if(SlotsModel::Inst().GetGameType() == FREE_GAME) {
		SetFreeNumber(VudozOdiduduModel::Inst().TotalNumber);
		FreeNumParent->Get<Animator>()->Play("grow");
		Sound("EFFECT_MULTIPLY");
	}
	ReelGame::SetupResult();
}

// Wins count once before the first of them.
void VudozOdiduduNormalGameWindow::SetFreeNumber(int number)
{
	FreeNum->text = to_string(max(number, 1)) + "x";
	FreeNum->color = Colour::Parse(number < 10 ? "65FAFF" : number < 20 ? "F6FF00" : "FF5A3C");
}

void VudozOdiduduNormalGameWindow::ShowDrumModeEffect(bool on)
{
	drummode->SetActive(on);
	reels->ModifyRollingSpeed(on ? DRUM_SPEED : SPEED);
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
		SlotsAudio::PlayMachineEffect(model.GetAudioFile("EFFECT_SCATTER_STAY") + to_string(column + 1));
	if(column >= LAST - 1)
		ShowDrumModeEffect(column == LAST - 1 && model.CheckFreeGame(LAST) && !reels->IsStoppedEarly());
}

float VudozOdiduduNormalGameWindow::ShowAfterStop()
{
	ShowDrumModeEffect(false);
	return VudozOdiduduModel::Inst().CheckFreeGame() ? 0.4f : 0;
}

REFLECT(VudozOdiduduSymbol, ReelSymbol) {}
REFLECT(VudozOdiduduEffectMgr, WinEffects) { FIELDS(mask); }
REFLECT(VudozOdiduduNormalGameWindow, ReelGame)
{
	FIELDS(drummode, FreeNumParent, sign, FreeNum, normalAudio, freeAudio);
	HEARS("EF-EVT_GET_FREE_GAME_EFFECT", OnShowGetFreeGameEffect);
}
}
