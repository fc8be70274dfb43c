// Coins for nothing in the slots hall: some whenever a time has run out, and two bonuses on the way.
#pragma once

#include "Countdown.h"
#include "SlotsFreeCoinModel.h"
#include "SlotsMsgFactory.h"

namespace NS_SLOTS {
using namespace Rivu;

// Asks for the state, and again when the time has run out.
class FreeCoinView : public Component {
public:
	void OnStart() override { Ask(); }
	void OnInfo(Args);
	void Ask();

	Ref<Countdown> coin_time;
	// One lights up for each time.
	List<Ref<Node>> dice_bonus_progress, wheel_bonus_progress;

protected:
	virtual void ShowState();
	static void Take(SlotsFreeCoinModel::Type type) { SlotsMsgFactory::GetSlotsFreeCoinRewards(type); }
};

// The hall's widget: it offers the best that is ready, or tells by turns how long the coins take and how far the wheel is.
class SlotsFreeCoin : public FreeCoinView {
public:
	void OnReward(Args);
	void OnBtnCollectFreeCoin() { Take(SlotsFreeCoinModel::COIN); }
	void OnBtnCollectDiceBonus() { Take(SlotsFreeCoinModel::DICE); }
	void OnBtnCollectWheelBonus() { Take(SlotsFreeCoinModel::WHEEL); }
	void OnBtnClickLuckyBenefit();

	Ref<Node> collect_free_coin, collect_dice_bonus, collect_wheel_bonus, wait_dice_bonus, wait_wheel_bonus, effect_reward;
	Ref<Label> gain, wheel_bonus_time;

protected:
	void ShowState() override;

private:
	void TakeTurns();
};

// All three side by side.
class SlotsLuckyBenefit : public FreeCoinView {
public:
	void OnReward(Args);
	void OnBtnClickFreeCoin() { Take(SlotsFreeCoinModel::COIN); }
	void OnBtnClickDiceBonus() { Take(SlotsFreeCoinModel::DICE); }
	void OnBtnClickWheelBonus() { Take(SlotsFreeCoinModel::WHEEL); }

	Ref<Node> btnClickWheel, btnClickDice, btnClickCoin;
	Ref<Label> fntCoin;

protected:
	void ShowState() override;
};
}
