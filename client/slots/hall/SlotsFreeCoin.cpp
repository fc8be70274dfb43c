/*
 * Shows the free coins and the two bonuses, once as a hall widget that offers one thing at a time
 * and once as a popup with all three. FreeCoinView asks for the info, starts the countdown when it
 * arrives and lets the subclass draw it from the model. Taking a reward sends a request; its event
 * makes the view show the gain and ask for fresh info, which redraws the buttons.
 */
#include "SlotsFreeCoin.h"

#include "FreeCoinBonus.h"
#include "GameReward.h"
#include "Numbers.h"
#include "Popup.h"
#include "SlotsGoldFly.h"
#include "SlotsMsgFactory.h"
#include "View.h"

namespace NS_SLOTS {
using Model = SlotsFreeCoinModel;

namespace {
	constexpr float AGAIN = 5;

	// A total of 0 is never ready; without that check 0 of 0 would count as complete.
	bool IsDiceReady() { return Model::diceTotal && Model::diceCounter >= Model::diceTotal; }
	bool IsWheelReady() { return Model::rouletterTotal && Model::rouletteCounter >= Model::rouletterTotal; }
	// The gain is checked too, because a counter of 0 alone does not mean that there are coins to
	// take.
	bool IsCoinReady() { return Model::freeCoinCounter <= 0 && Model::freeCoinGain; }

	// Its own show, if it has one.
	bool ShowBonus() { return FreeCoinGain{Model::baseChip, Model::vipReward, Model::gain, Model::factor, Model::rewards}.Show(Model::type); }
}

void FreeCoinView::Ask()
{
	SlotsMsgFactory::RequestSlotsFreeCoinInfo();
	// Repeats the question until OnInfo cancels it, so a lost answer does not leave the view
	// empty.
	CallIn(&FreeCoinView::Ask, AGAIN);
}

void FreeCoinView::OnInfo(Args)
{
	Cancel(&FreeCoinView::Ask);
	answer.End();
	coin_time->Start(Model::freeCoinCounter, {this, &FreeCoinView::Ask});
	ShowState();
}

void FreeCoinView::Take(Model::Type type)
{
	constexpr float A_MOMENT = 2;
	// Further taps send nothing while a request is pending. The next info ends the wait, and
	// Release is due after A_MOMENT in case none comes.
	if(!answer.Begin())
		return;
	CallIn(&FreeCoinView::Release, A_MOMENT);
	SlotsMsgFactory::GetSlotsFreeCoinRewards(type);
}

void SlotsFreeCoin::ShowState()
{
	// At most one is true, the wheel before the dice before the coins: with both bonuses complete,
	// only the wheel is offered.
	bool isWheel = IsWheelReady(), isDice = !isWheel && IsDiceReady(), isCoin = !isWheel && !isDice && IsCoinReady();
	collect_wheel_bonus->SetActive(isWheel);
	collect_dice_bonus->SetActive(isDice);
	collect_free_coin->SetActive(isCoin);
	effect_reward->SetActive(isWheel || isDice || isCoin);
	wait_coin->SetActive(!effect_reward->IsActive());
	gain->text = Numbers::Grouped(Model::freeCoinGain);
}

// What is ready is taken at once; else all three are shown.
void SlotsFreeCoin::OnBtnCollect()
{
	if(collect_wheel_bonus->IsActive())
		Take(Model::WHEEL);
	else if(collect_dice_bonus->IsActive())
		Take(Model::DICE);
	else if(collect_free_coin->IsActive())
		Take(Model::COIN);
	else
		Popup::Show("slots_lucky_benefit", "lucky_benefit");
}

void SlotsFreeCoin::OnReward(Args)
{
	// The popup hears the same event and shows the reward itself; going on here would show it
	// twice.
	if(Popup::IsOpen("lucky_benefit"))
		return;
	if(!ShowBonus())
		SlotsEffectGoldFly::ToWallet(node, Model::rewards);
	SlotsMsgFactory::RequestSlotsFreeCoinInfo();
}

void SlotsLuckyBenefit::ShowState()
{
	btnClickCoin->SetActive(IsCoinReady());
	btnClickDice->SetActive(IsDiceReady());
	btnClickWheel->SetActive(IsWheelReady());
	fntCoin->text = Numbers::Grouped(Model::freeCoinGain);
	// Hides the marks beyond the total and lights the first ones: with 5 marks, a total of 3 and 2
	// done, two are lit, one is dark and two are hidden.
	auto light = [](const List<Ref<Node>> &marks, int done, int total) {
		for(int i = 0; i < marks.Size(); ++i) {
			marks.At(i)->SetActive(i < total);
			marks.At(i)->Find("on")->SetActive(i < done);
		}
	};
	light(dice_bonus_progress, Model::diceCounter, Model::diceTotal);
	light(wheel_bonus_progress, Model::rouletteCounter, Model::rouletterTotal);
}

void SlotsLuckyBenefit::OnReward(Args)
{
	if(!ShowBonus())
		GameReward::ShowReward(Model::rewards);
	SlotsMsgFactory::RequestSlotsFreeCoinInfo();
}

REFLECT(FreeCoinView, Component)
{
	FIELDS(coin_time);
	HEARS("slots_free_coin_info", OnInfo);
}
REFLECT(SlotsFreeCoin, FreeCoinView)
{
	FIELDS(collect_free_coin, collect_dice_bonus, collect_wheel_bonus, wait_coin, effect_reward, gain);
	METHODS(OnBtnCollect);
	HEARS("slots_free_coin_reward", OnReward);
}
REFLECT(SlotsLuckyBenefit, FreeCoinView)
{
	FIELDS(btnClickWheel, btnClickDice, btnClickCoin, dice_bonus_progress, wheel_bonus_progress, fntCoin);
	METHODS(OnBtnClickFreeCoin, OnBtnClickDiceBonus, OnBtnClickWheelBonus);
	HEARS("slots_free_coin_reward", OnReward);
}
}
