#pragma once

#include "client/slots/framework/SlotsBarEvents.h"
#include "client/slots/framework/SlotsGameTypes.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The large button at the end of the bar, which begins a spin, shows its result, or ends the automatic ones.
class SlotsGameUIBottomSpin : public Component {
public:
	// SPIN in the normal game.
	void OnBtnSpinWithAuto();
	// SPIN during a feature.
	void OnBtnSpin();
	void OnBtnStop() { StopReels(); }
	void OnBtnStopUp();
	// The counter of free spins, which replaces all other buttons during a feature.
	void OnBtnLeftCountInSpecial();
	void OnBtnAuto(int count);
	void OnBtnHideAutoNode() { ClosePicker(); }

	void OnTriggerAutoSpin();
	void OnMachineClick();
	void OnCanStop(bool canStopNow);
	void OnShowFreeCount(const Variant &count);
	void WriteFreeCount(FreeSpinCount count);
	void OnWheelChanged(Ref<Button> newWheel);

	// The spin has gone on, so none is due any more.
	void FollowStatus();
	// Puts the counter of free spins in place of the buttons.
	void ShowCounter(bool on);
	void AddSpin();
	// Holds all spins until each Hold has had its Release. One that is due starts after that.
	void Hold();
	void Release();
	// Starts the next spin by itself after a pause.
	void SpinAgain(float pause);

	// One of these buttons is shown at a time. SPIN in the normal game, which also offers automatic spins:
	Ref<Button> Btn_spinWithAuto;
	// SPIN during a feature.
	Ref<Button> Btn_spin;
	Ref<Button> Btn_stop;
	// Ends the automatic spins.
	Ref<Button> Btn_stopUp;
	// The counter of free spins.
	Ref<Button> Btn_leftCountInSpecial;
	// Stands in place of the buttons while the player picks prizes.
	Ref<Node> pickSign;
	// The automatic spins that are left.
	Ref<LabelBase> TMP_autoCount;
	// The free spins that are left.
	Ref<LabelBase> TMP_leftCount;
	// Offers numbers of automatic spins.
	Ref<Animator> Anim_autoNode;
	Callbacks<> onAutoSpinsEnded;

private:
	std::array<Ref<Button>, 5> Buttons() const { return {Btn_spinWithAuto, Btn_spin, Btn_stop, Btn_stopUp, Btn_leftCountInSpecial}; }
	// Shows this button alone, or the counter of free spins in its place.
	void ModifySpinButtonsState(Ref<Button> due, bool enabled);
	void OpenPicker();
	void ClosePicker();
	void ShowStatus();
	void EndAuto();
	void OfferLowerBet();
	void LowerBet();
	void AskForCoins();
	void SpinByItself();
	void Spin();
	void StopReels();
	bool IsHeld() const { return holders > 0; }
	bool CanSpin() const;
	bool CanTurnWheel() const;

	// What stands at the end of the bar. PICKER: the buttons, and above them the numbers of automatic spins.
	enum class Display { BUTTONS, PICKER, COUNTER };
	Display display = Display::BUTTONS;
	// Whether STOP would have an effect.
	bool canStop = false;
	// The windows and games that hold the spins.
	int holders = 0;
	// The button of the machine's wheel: SPIN turns the wheel, too.
	Ref<Button> wheel;
	// The status that the buttons show.
	SLOTS_GAME_STATUS status = NONE;
	// The displayed free spins.
	FreeSpinCount freeCount;
};
}
