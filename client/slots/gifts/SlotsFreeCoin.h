// Free coins in the slots hall: some after each countdown, and two bonuses for collecting them.
#pragma once

#include "SlotsFreeCoinModel.h"
#include "client/luck/FreeCoinBonus.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/widgets/Countdown.h"

namespace NS_SLOTS {
// Requests the state, and again when the countdown has ended.
class FreeCoinView : public Component {
public:
	void OnStart() override { SendRequest(); }
	void OnInfo();
	void SendRequest() { SlotsMsgFactory::RequestSlotsFreeCoinInfo(); }

	Ref<Countdown> coin_time;
	// One mark for each collection.
	SharedList<Ref<Node>> dice_bonus_progress, wheel_bonus_progress;

protected:
	virtual void ShowState();
	static void Claim(FreeCoinBonus::Type type) { SlotsMsgFactory::GetSlotsFreeCoinRewards(type); }
};

// The widget in the hall. Offers the best bonus that is ready, or shows the next coins and the next wheel in turn.
class SlotsFreeCoin : public FreeCoinView {
public:
	void OnReward();
	void OnBtnCollectFreeCoin() { Claim(FreeCoinBonus::COIN); }
	void OnBtnCollectDiceBonus() { Claim(FreeCoinBonus::DICE); }
	void OnBtnCollectWheelBonus() { Claim(FreeCoinBonus::WHEEL); }
	void OnBtnClickLuckyBenefit();

	Ref<Node> collect_free_coin, collect_dice_bonus, collect_wheel_bonus, wait_dice_bonus, wait_wheel_bonus, effect_reward;
	Ref<Label> gain, wheel_bonus_time;

protected:
	void ShowState() override;

private:
	// The gift to which the widget counts down while nothing is ready.
	enum Awaited { COINS, WHEEL };
	void ShowCountdownTo(Awaited next);
	void AlternateCountdowns() { ShowCountdownTo(awaited == COINS ? WHEEL : COINS); }

	Awaited awaited = COINS;
};

// The window with the coins and both bonuses.
class SlotsLuckyBenefit : public FreeCoinView {
public:
	void OnReward();
	void OnBtnClickFreeCoin() { Claim(FreeCoinBonus::COIN); }
	void OnBtnClickDiceBonus() { Claim(FreeCoinBonus::DICE); }
	void OnBtnClickWheelBonus() { Claim(FreeCoinBonus::WHEEL); }

	Ref<Node> btnClickWheel, btnClickDice, btnClickCoin;
	Ref<Label> fntCoin;

protected:
	void ShowState() override;
};
}
