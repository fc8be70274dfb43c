/*
 * Runs one turn of a wheel until its window hides. Spin starts the rotation; the handlers for the
 * end of acceleration, of constant speed and of the rotation then change the sounds in that order.
 * The last one hides the window after two seconds.
 */
#include "WheelGame.h"

#include "client/View.h"
#include "client/slots/framework/MachineSounds.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/windows/Popup.h"

namespace NS_SLOTS {
void WheelGame::OnStart()
{
	MachineSounds::StartMusic("MUSIC_WHEEL_BGM");
	MachineSounds::Play("EFFECT_WHEEL_SHOW_HIDE");
	WaitForPlayer();
	EventCenter::Trigger("evt_wheel_changed", {Btn_spin});
}

// The wheel waits while a window is open.
void WheelGame::OnFrame() { rotateController->SetEnabled(!Popup::IsAnyOpen()); }

void WheelGame::OnConstantFinish()
{
	// The repeat must end first, or the loop sound would start again within a second.
	Cancel(&WheelGame::PlayWheelLoopAudio);
	SlotsAudio::StopEffect();
	MachineSounds::Play("EFFECT_WHEEL_SPEED_DOWN");
}

void WheelGame::OnRotateFinish()
{
	constexpr float PRIZE_SECONDS = 2;
	MachineSounds::Play("EFFECT_WHEEL_SPEED_STOP");
	anim->Play("WheelGame_wait");
	CallIn(&WheelGame::Hide, PRIZE_SECONDS);
}

void WheelGame::ActForPlayer()
{
	// The button doubles as the record that the wheel has not been turned: Spin disables it, so
	// this cannot start a second turn.
	if(Btn_spin->interactable)
		Spin();
}

void WheelGame::Spin()
{
	Btn_spin->interactable = false;
	EventCenter::Trigger("evt_wheel_changed", {Btn_spin});
	rotateController->PlayRotate();
	anim->Play("WheelGame_zhuan");
	MachineSounds::Play("EFFECT_WHEEL_SPIN");
	MachineSounds::Play("EFFECT_WHEEL_SPEED_UP");
}

void WheelGame::PlayWheelLoopAudio() { MachineSounds::Play("EFFECT_WHEEL_LOOP"); }

REFLECT(WheelGame, SlotsActionWindow)
{
	FIELDS(rotateController, Btn_spin);
	METHODS(OnBtnSpin, OnAccelerateFinish, OnConstantFinish, OnRotateFinish);
}
}
