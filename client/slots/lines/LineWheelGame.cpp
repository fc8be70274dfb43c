/*
 * Plays the wheel's sounds along its single spin, and shows the jackpot that was won. The spin
 * button starts the controller; OnConstantFinish then changes to the slowing-down sound, and
 * OnRotateFinish ends the spin and hides the window.
 */
#include "LineWheelGame.h"

#include "LineModel.h"
#include "SlotsAudio.h"
#include "View.h"

namespace NS_SLOTS {
void LineWheelGame::Sound(const Text &name) { SlotsAudio::PlayMachineEffect(LineModel::Playing().GetAudioFile(name)); }

void LineWheelGame::OnStart()
{
	SlotsAudio::PlayMachineMusic(LineModel::Playing().GetAudioFile("MUSIC_WHEEL_BGM"));
	Sound("EFFECT_WHEEL_SHOW_HIDE");
}

void LineWheelGame::OnBtnSpin()
{
	// One spin per window: nothing here enables the button again.
	Btn_spin->interactable = false;
	rotateController->PlayRotate();
	Sound("EFFECT_WHEEL_SPIN");
	Sound("EFFECT_WHEEL_SPEED_UP");
}

void LineWheelGame::OnConstantFinish()
{
	Cancel(&LineWheelGame::PlayWheelLoopAudio);
	SlotsAudio::StopEffect();
	Sound("EFFECT_WHEEL_SPEED_DOWN");
}

void LineWheelGame::OnRotateFinish()
{
	Sound("EFFECT_WHEEL_SPEED_STOP");
	CallIn(&LineWheelGame::Hide, 1.2f);
}

void LineWinJackpot::OnStart()
{
	const LineModel &model = LineModel::Playing();
	// Only the plate whose node is named like the jackpot type stays visible.
	for(Ref<Node> plate : plates)
		plate->SetActive(plate->name == model.wheelJackpotType);
	SlotsActionWindow::OnStart();
	number->Roll(model.wheelJackpotWins, 2);
}

REFLECT(LineWheelGame, SlotsActionWindow)
{
	FIELDS(rotateController, Btn_spin);
	METHODS(OnBtnSpin, OnAccelerateFinish, OnConstantFinish, OnRotateFinish);
}
REFLECT(LineWinJackpot, SlotsActionWindow) { FIELDS(plates); }
}
