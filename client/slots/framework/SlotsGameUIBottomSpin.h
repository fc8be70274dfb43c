// The large button at the end of the bar, which begins a spin, shows its result, or ends the automatic ones.
#pragma once

#include "SlotsButtonLongPress.h"
#include "SlotsGameTypes.h"

namespace NS_SLOTS {
class SlotsGameUIBottomSpin : public Component {
public:
	// For money, and in a feature.
	void OnBtnSpinWithAuto();
	void OnBtnSpin();
	void OnBtnStop();
	void OnBtnStopUp();
	// The counter of a feature's spins stands in place of all other buttons.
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
	// Held until it is released, whatever happens meanwhile; a spin that was due comes after that.
	void Hold(bool on);
	// After a pause, without a finger.
	void SpinAgain(float pause);

	Ref<Button> Btn_spinWithAuto, Btn_spin, Btn_stop, Btn_stopUp, Btn_leftCountInSpecial;
	Ref<SlotsButtonLongPress> holdSpin;
	Ref<Lettering> TMP_autoCount, TMP_leftCount;
	Ref<Animator> Anim_autoNode;

private:
	void ModifySpinButtonsState(Ref<Button> shown, bool enabled);
	void ShowPicker(bool on);
	void EndAuto();
	void TellTooFew();
	void LowerBet();
	void AskForCoins();
	void SpinByItself();
	void Spin();
	bool CanTurnWheel() const { return wheel && wheel->IsInteractable(); }

	bool isPicking = false, isHideSpinBtns = false;
	// Whether there is something that STOP would end.
	bool canStop = false;
	bool isHeld = false, isDue = false;
	// That of the machine's wheel: SPIN turns it, too.
	Ref<Button> wheel;
	SLOTS_GAME_STATUS status = NONE;
	int curCount = 0, totalCount = 0;
};
}
