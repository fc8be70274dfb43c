/*
 * Shows the free coins and both bonuses, as a widget in the hall and as a window. FreeCoinView
 * drives both: a request brings the info event, OnInfo restarts the countdown and calls the
 * virtual ShowState, and the end of the countdown sends the next request. A claimed reward comes
 * back as an event to which both classes listen, so the widget stands back while the window is
 * open.
 */
#include "SlotsFreeCoin.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/SlotsEffectGoldFly.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
void FreeCoinView::OnInfo()
{
	coin_time->Start(SlotsFreeCoinModel::offered().timeLeft, {this, &FreeCoinView::SendRequest});
	ShowState();
}

void FreeCoinView::ShowState()
{
	auto showMarks = [](const SharedList<Ref<Node>> &marks, const CoinCollections &collections) {
		for(int i = 0; i < marks.Size(); ++i) {
			// Marks beyond the needed number are hidden: with 5 needed and 2 collected, five marks
			// show and two of them are on.
			marks.At(i)->SetActive(i < collections.needed);
			marks.At(i)->Find("on")->SetActive(i < collections.count);
		}
	};
	showMarks(dice_bonus_progress, SlotsFreeCoinModel::offered().forDice);
	showMarks(wheel_bonus_progress, SlotsFreeCoinModel::offered().forWheel);
}

void SlotsFreeCoin::OnReward()
{
	// The window below shows it.
	if(Popup::IsOpen("lucky_benefit"))
		return;
	// False means that no bonus view has opened, and the reward must be shown another way below.
	const bool isShown = OpenFreeCoinBonus(SlotsFreeCoinModel::bonus());
	// A relic has added to the sum on the button, so a window shows the reward.
	if(!isShown && SlotsFreeCoinModel::bonus().relic.has_value())
		GameReward::ShowReward(SlotsFreeCoinModel::bonus().rewards, SlotsFreeCoinModel::bonus().relic);
	else if(!isShown)
		SlotsEffectGoldFly::ToWallet(node, SlotsFreeCoinModel::bonus().rewards);
	// The claim has changed what is on offer, so the state is fetched anew.
	SendRequest();
}

void SlotsFreeCoin::OnBtnClickLuckyBenefit() { Popup::Show("slots_lucky_benefit", "lucky_benefit"); }

void SlotsFreeCoin::ShowState()
{
	constexpr float TURN_SECONDS = 9.5f;
	FreeCoinView::ShowState();

	const OfferedFreeCoins &offered = SlotsFreeCoinModel::offered();
	// Only one button may show at a time: the wheel goes before the dice, and the dice before the
	// coins.
	const bool offersWheel = offered.forWheel.AreEnough();
	const bool offersDice = !offersWheel && offered.forDice.AreEnough();
	const bool offersCoins = !offersWheel && !offersDice && offered.AreReady();
	const bool isReady = offersWheel || offersDice || offersCoins;

	collect_wheel_bonus->SetActive(offersWheel);
	collect_dice_bonus->SetActive(offersDice);
	collect_free_coin->SetActive(offersCoins);
	effect_reward->SetActive(isReady);
	if(isReady) {
		wait_dice_bonus->SetActive(false);
		wait_wheel_bonus->SetActive(false);
	}
	else
		ShowCountdownTo(COINS);

	gain->text = Numbers::Format(offered.coins);
	wheel_bonus_time->text = Texts::Format(Config::Str("string_free_wheel_in"), {offered.forWheel.Missing()});

	// Stops the old timer first: if something is ready, it would bring the waiting texts back over
	// the button; if not, each turn starts afresh with the coins.
	Cancel(&SlotsFreeCoin::AlternateCountdowns);
	if(!isReady)
		CallEvery(&SlotsFreeCoin::AlternateCountdowns, TURN_SECONDS);
}

void SlotsFreeCoin::ShowCountdownTo(Awaited next)
{
	awaited = next;
	wait_wheel_bonus->SetActive(next == WHEEL);
	// Despite its name, this node belongs to the countdown to the coins.
	wait_dice_bonus->SetActive(next == COINS);
}

void SlotsLuckyBenefit::OnReward()
{
	// Unlike the widget, the window doesn't let coins fly: what OpenFreeCoinBonus doesn't show
	// goes to ShowReward, with or without a relic.
	if(!OpenFreeCoinBonus(SlotsFreeCoinModel::bonus()))
		GameReward::ShowReward(SlotsFreeCoinModel::bonus().rewards, SlotsFreeCoinModel::bonus().relic);
	SendRequest();
}

void SlotsLuckyBenefit::ShowState()
{
	FreeCoinView::ShowState();
	const OfferedFreeCoins &offered = SlotsFreeCoinModel::offered();
	// The three buttons don't exclude each other here, so several gifts can be claimable at once.
	btnClickCoin->SetActive(offered.AreReady());
	btnClickDice->SetActive(offered.forDice.AreEnough());
	btnClickWheel->SetActive(offered.forWheel.AreEnough());
	// Tells how many collections are missing, where the button will be.
	ShowMissingMarks(btnClickDice->Parent()->Find("marks"), offered.forDice.Missing());
	ShowMissingMarks(btnClickWheel->Parent()->Find("marks"), offered.forWheel.Missing());
	fntCoin->text = Numbers::Format(offered.coins);
}

REFLECT(FreeCoinView, Component)
{
	FIELDS(coin_time, dice_bonus_progress, wheel_bonus_progress);
	ON_EVENT("slots_free_coin_info", OnInfo);
}

REFLECT(SlotsFreeCoin, FreeCoinView)
{
	FIELDS(collect_free_coin, collect_dice_bonus, collect_wheel_bonus, wait_dice_bonus, wait_wheel_bonus, effect_reward, gain,
		wheel_bonus_time);
	METHODS(OnBtnCollectFreeCoin, OnBtnCollectDiceBonus, OnBtnCollectWheelBonus, OnBtnClickLuckyBenefit);
	ON_EVENT("slots_free_coin_reward", OnReward);
}

REFLECT(SlotsLuckyBenefit, FreeCoinView)
{
	FIELDS(btnClickWheel, btnClickDice, btnClickCoin, fntCoin);
	METHODS(OnBtnClickFreeCoin, OnBtnClickDiceBonus, OnBtnClickWheelBonus);
	ON_EVENT("slots_free_coin_reward", OnReward);
}
}
