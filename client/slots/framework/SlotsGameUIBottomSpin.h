// The large button at the end of the bar, which begins a spin, shows its result, or ends the automatic ones.
#pragma once

#include "SlotsBarEvents.h"
#include "SlotsGameTypes.h"

namespace NS_SLOTS {
class SlotsGameUIBottomSpin : public Component {
public:
	// SPIN in the normal game, and during a feature.
	void OnBtnSpinWithAuto();
	void OnBtnSpin();
	void OnBtnStop() { StopReels(); }
	void OnBtnStopUp();
	// The counter of free spins, which replaces all other buttons during a feature.
	void OnBtnLeftCountInSpecial();
	void OnBtnAuto(int count);
	void OnBtnHideAutoNode() { ShowPicker(false); }

	void OnTriggerAutoSpin(Args);
	void OnMachineClick(Args);
	void OnEventCanStop(Args args);
	void OnEventShowFreeCount(Args args);
	void OnEventUpdateFreeCount(Args args);
	void OnWheelWaits(Args args);

	void FollowStatus();
	void ShowCount(bool on);
	void AddSpin();
	// Holds all spins until it is released. A spin that is due meanwhile starts after that.
	void SetHeld(bool on);
	// Starts the next spin by itself after a pause.
	void SpinAgain(float pause);

	Ref<Button> Btn_spinWithAuto, Btn_spin, Btn_stop, Btn_stopUp, Btn_leftCountInSpecial;
	Ref<LabelBase> TMP_autoCount, TMP_leftCount;
	Ref<Animator> Anim_autoNode;

private:
	void ShowFreeCount(FreeSpinCount count);
	void ModifySpinButtonsState(Ref<Button> shown, bool enabled);
	void ShowPicker(bool on);
	void EndAuto();
	void OfferLowerBet();
	void LowerBet();
	void AskForCoins();
	void SpinByItself();
	void Spin();
	void StopReels();
	bool CanTurnWheel() const { return wheel && wheel->IsInteractable(); }

	bool isPicking = false, isHideSpinBtns = false;
	// Whether STOP would have an effect.
	bool canStop = false;
	bool isHeld = false, isDue = false;
	// The button of the machine's wheel: SPIN turns the wheel, too.
	Ref<Button> wheel;
	SLOTS_GAME_STATUS status = NONE;
	FreeSpinCount freeCount;
};
}
