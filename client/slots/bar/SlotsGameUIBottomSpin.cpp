/*
 * Chooses the spin button that the bar shows, and starts or stops spins. Spins by tap and by delay
 * both pass through Spin, which checks the status, an open choice and the coins before it triggers
 * "evt_start_spin" and sends the request. ShowStatus draws the buttons from the model, the display
 * mode, the holders and canStop. A delayed spin is cancelled by FollowStatus as well as by Spin.
 */
#include "SlotsGameUIBottomSpin.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/models/Benefit.h"
#include "client/player/Me.h"
#include "client/rewards/FreeCoinsHint.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace NS_SLOTS {
void SlotsGameUIBottomSpin::OnBtnSpinWithAuto()
{
	if(display == Display::PICKER)
		return ClosePicker();
	Spin();
}

void SlotsGameUIBottomSpin::OnBtnSpin()
{
	// The wheel takes the tap first. ShowStatus enables this button for a wheel even when no spin
	// can start.
	if(CanTurnWheel())
		wheel->Press();
	else
		Spin();
}

void SlotsGameUIBottomSpin::OnBtnStopUp() { EndAuto(); }

void SlotsGameUIBottomSpin::OnBtnLeftCountInSpecial()
{
	// The counter stands in place of the stop button too, so it has to do the work of both.
	if(canStop)
		StopReels();
	else
		Spin();
}

void SlotsGameUIBottomSpin::OnBtnAuto(int count)
{
	ClosePicker();
	// Must come before SpinByItself, which counts the first spin only if automatic spins have
	// begun.
	SlotsModel::Inst().BeginAutoSpins(count);
	SpinByItself();
}

void SlotsGameUIBottomSpin::OnTriggerAutoSpin()
{
	if(Btn_spinWithAuto->interactable && SlotsModel::Inst().GetGameType() == NORMAL_GAME)
		OpenPicker();
}

// A tap on the reels presses the button that the bar shows. Only a tap on the button itself would click.
void SlotsGameUIBottomSpin::OnMachineClick()
{
	// Presses just the first button that is shown and enabled; without one the tap has no effect.
	for(Ref<Button> button : Buttons()) {
		if(!button->node->IsActive() || !button->interactable)
			continue;
		SlotsAudio::PlayEffect(button->sound);
		return button->Press();
	}
}

void SlotsGameUIBottomSpin::OnCanStop(bool canStopNow)
{
	// Replaces the value that ShowStatus took from the status, until the status changes or the
	// reels are stopped.
	canStop = canStopNow;
	ShowStatus();
}

void SlotsGameUIBottomSpin::OnShowFreeCount(const Variant &count)
{
	// In a free game the refresh below writes the model's count over this text, so it lasts only
	// in other games.
	TMP_leftCount->text = count.ToText();
	ShowCounter(true);
	FollowStatus();
}

void SlotsGameUIBottomSpin::OnWheelChanged(Ref<Button> newWheel)
{
	wheel = newWheel;
	FollowStatus();
}

void SlotsGameUIBottomSpin::FollowStatus()
{
	// A due spin belongs to the earlier status. The bar schedules a new one after this call if it
	// is still wanted.
	Cancel(&SlotsGameUIBottomSpin::SpinByItself);
	ShowStatus();
}

void SlotsGameUIBottomSpin::ShowCounter(bool on)
{
	// Closes the picker before the display changes, because ClosePicker plays its animation only
	// while the display is PICKER.
	ClosePicker();
	display = on ? Display::COUNTER : Display::BUTTONS;
}

// The raised count comes back through WriteFreeCount, which stores and shows it: "3 / 10" becomes
// "4 / 11".
void SlotsGameUIBottomSpin::AddSpin() { Raise(FreeSpinCount{.left = freeCount.left + 1, .total = freeCount.total + 1}); }

void SlotsGameUIBottomSpin::Hold()
{
	// Holds are counted: if two overlap, spins stay blocked until both are released.
	++holders;
	ShowStatus();
}

// A window of the scene before may close here.
void SlotsGameUIBottomSpin::Release()
{
	// A release without a hold leaves 0, so that the next Hold still blocks.
	holders = max(holders - 1, 0);
	ShowStatus();
}

void SlotsGameUIBottomSpin::SpinAgain(float pause)
{
	EventCenter::Trigger("evt_start_pause_after_ready");
	CallOnceIn(&SlotsGameUIBottomSpin::SpinByItself, pause);
}

void SlotsGameUIBottomSpin::WriteFreeCount(FreeSpinCount count)
{
	freeCount = count;
	TMP_leftCount->text = to_string(count.left) + " / " + to_string(count.total);
}

void SlotsGameUIBottomSpin::ModifySpinButtonsState(Ref<Button> due, bool enabled)
{
	// The counter replaces whichever button is due, and `enabled` then applies to the counter.
	const Ref<Button> shown = display == Display::COUNTER ? Btn_leftCountInSpecial : due;
	// In this state all the buttons give way to the sign. They return when the last holder
	// releases or a wheel appears.
	const bool isPickGame = SlotsModel::Inst().GetGameType() == FORTUNE_GAME && IsHeld() && !wheel;
	for(Ref<Button> button : Buttons())
		button->node->SetActive(button == shown && !isPickGame);
	pickSign->SetActive(isPickGame);
	pickSign->Get<CanvasGroup>()->alpha = status == READY ? 1 : 0.6f;
	shown->interactable = enabled;
	// The count of free games is there to be read.
	shown->node->Get<CanvasGroup>()->alpha = enabled || shown == Btn_leftCountInSpecial ? 1 : 0.75f;
}

void SlotsGameUIBottomSpin::OpenPicker()
{
	display = Display::PICKER;
	Anim_autoNode->Play("auto_num_show");
	if(Ref<Node> shelf = Anim_autoNode->node->Find("shelf")) {
		shelf->SetActive(true);
		NoticeQueue::BlockWhileShown(shelf);
	}
}

void SlotsGameUIBottomSpin::ClosePicker()
{
	if(display != Display::PICKER)
		return;
	display = Display::BUTTONS;
	Anim_autoNode->Play("auto_num_hide");
}

void SlotsGameUIBottomSpin::ShowStatus()
{
	const SlotsModel &model = SlotsModel::Inst();
	// canStop is derived only when the status changes. Otherwise each refresh would undo what
	// OnCanStop or StopReels has set.
	if(status != model.GetGameStatus()) {
		status = model.GetGameStatus();
		canStop = status == BACK_CORRECT;
	}
	const bool isNormal = model.GetGameType() == NORMAL_GAME;
	TMP_autoCount->text = to_string(model.AutoSpinsLeft());

	// A spin counts as soon as it starts.
	if(model.GetGameType() == FREE_GAME) {
		// With 5 games left, one of them just started and 2 unshown, the counter shows 5 - 1 - 2 =
		// 2; a total of 10 shows as 8.
		const int started = status == STARTED ? 1 : 0;
		const FreeGameInfo &games = model.GetFreeGame();
		WriteFreeCount({
			.left = games.free_game_left_count - started - model.UnshownFreeGames(),
			.total = games.fg_count_total - model.UnshownFreeGames(),
		});
	}

	// Automatic spins come first, so that the player can end them in any status, even while spins
	// are held. Otherwise STOP shows while a spin runs, but is enabled only if the reels can stop
	// and nobody holds.
	if(isNormal && model.IsAutoSpin())
		ModifySpinButtonsState(Btn_stopUp, true);
	else if(canStop || status == STARTED || status == BACK_CORRECT)
		ModifySpinButtonsState(Btn_stop, canStop && !IsHeld());
	else
		ModifySpinButtonsState(isNormal ? Btn_spinWithAuto : Btn_spin, CanSpin() || CanTurnWheel());
}

void SlotsGameUIBottomSpin::EndAuto()
{
	// The model has to change first, because the bar's listener asks it whether spins go on by
	// themselves.
	SlotsModel::Inst().EndAutoSpins();
	onAutoSpinsEnded.Call();
}

// Proposes a lower bet if the player can pay for one. The store stays closed while free coins are available.
void SlotsGameUIBottomSpin::OfferLowerBet()
{
	const SlotsModel &model = SlotsModel::Inst();
	// A result of 0 means that the coins don't pay for any bet, so lowering it wouldn't help.
	if(model.bets().HighestFor(Me::gold())) {
		MessageBox::Ask(Texts::Format(Config::Str("string_slots_lower_bet"), {Numbers::Format(model.AffordableBet())}), "string_lower",
			{this, &SlotsGameUIBottomSpin::LowerBet});
	}
	else if(Benefit::isBankrupt() && !Benefit::IsOffered())
		FreeCoinsHint::Show();
	else if(Benefit::isBankrupt())
		MessageTip::ShowText(Benefit::CanClaim() ? "string_dianjilingqumianfeijinbi" : "string_jinbibuzu");
	else {
		MessageBox::AskAbout({.itemId = CurrencyId::COINS}, Config::Str("string_slots_no_coins"), "string_qianwangshangcheng",
			{this, &SlotsGameUIBottomSpin::AskForCoins});
	}
}

void SlotsGameUIBottomSpin::LowerBet()
{
	SlotsModel &model = SlotsModel::Inst();
	// Works out the bet anew, because the coins may have changed while the question was open.
	model.ChangeBet(model.AffordableBet());
	Spin();
}

void SlotsGameUIBottomSpin::AskForCoins() { EventCenter::Trigger("evt_slots_short_of_coins", {"chip"}); }

void SlotsGameUIBottomSpin::SpinByItself()
{
	// The spin stays due until it may begin.
	constexpr float RELEASE_CHECK_SECONDS = 0.1f;
	if(IsHeld())
		return CallOnceIn(&SlotsGameUIBottomSpin::SpinByItself, RELEASE_CHECK_SECONDS);

	SlotsModel &model = SlotsModel::Inst();
	// Repeats the checks of Spin, so that a spin that can't start isn't counted. Coins aren't
	// checked, since a lack of them ends the automatic spins in Spin anyway.
	if(model.GetGameType() == NORMAL_GAME && model.IsAutoSpin() && CanSpin() && !model.state().hasOpenChoice)
		model.CountAutoSpin();
	Spin();
}

void SlotsGameUIBottomSpin::Spin()
{
	// The player may tap during the pause; the delayed spin would otherwise follow the tapped one.
	Cancel(&SlotsGameUIBottomSpin::SpinByItself);
	SlotsModel &model = SlotsModel::Inst();
	if(!CanSpin())
		return;
	// The player has yet to choose a feature: the new state offers the choice again.
	if(model.state().hasOpenChoice)
		return model.MarkStale();
	// Only the normal game needs coins for the bet. Automatic spins end before the offer, so that
	// none is tried behind the question.
	if(model.GetGameType() == NORMAL_GAME && Me::gold() < model.GetBetPower()) {
		EndAuto();
		return OfferLowerBet();
	}

	EventCenter::Trigger("evt_start_spin");
	SlotsMsgCenter::StartSpin();
}

void SlotsGameUIBottomSpin::StopReels()
{
	// Prevents a second stop of the same spin.
	canStop = false;
	// In automatic spins Btn_stopUp is the button shown, and has to stay usable.
	if(SlotsModel::Inst().GetGameType() != NORMAL_GAME || !SlotsModel::Inst().IsAutoSpin())
		ModifySpinButtonsState(Btn_stop, false);
	EventCenter::Trigger("evt_stop_spin");
}

bool SlotsGameUIBottomSpin::CanSpin() const
{
	const SlotsModel &model = SlotsModel::Inst();
	return model.GetGameStatus() == READY && !IsHeld() && !model.state().isStale;
}

bool SlotsGameUIBottomSpin::CanTurnWheel() const { return wheel && wheel->IsInteractable(); }

REFLECT(SlotsGameUIBottomSpin, Component)
{
	FIELDS(Btn_spinWithAuto, Btn_spin, Btn_stop, Btn_stopUp, Btn_leftCountInSpecial, pickSign, TMP_autoCount, TMP_leftCount, Anim_autoNode);
	METHODS(OnBtnSpinWithAuto, OnBtnSpin, OnBtnStop, OnBtnStopUp, OnBtnLeftCountInSpecial, OnBtnAuto, OnBtnHideAutoNode);
	ON_EVENT("evt_trigger_auto_spin", OnTriggerAutoSpin);
	ON_EVENT("evt_slots_machines_click", OnMachineClick);
	ON_EVENT("evt_can_stop", OnCanStop);
	ON_EVENT("evt_show_free_count", OnShowFreeCount);
	HEARS(FreeSpinCount, WriteFreeCount);
	ON_EVENT("evt_wheel_changed", OnWheelChanged);
}
}
