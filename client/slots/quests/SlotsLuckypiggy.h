// The pigs that the player breaks with hammers on the last day of the week.
#pragma once

#include "Component.h"
#include "SlotsMissionModel.h"

namespace NS_SLOTS {
// Page 1 has both kinds of pigs and their hammers, page 2 the pigs of one kind, page 3 the rules.
class SlotsLuckypiggyMain : public Component {
public:
	void OnEnable() override;
	void OnEventUpdateLuckypiggy(Args);
	void OnNextDay(Args);
	void OnBtnGoldPiggy() { Open(EPiggyType::GoldPiggy); }
	void OnBtnSilverPiggy() { Open(EPiggyType::SilverPiggy); }
	void OnBtnRule() { ShowPage(page3); }
	void OnBtnBack();
	void Tick();

	Ref<Node> page1, page2, page3;
	Ref<LabelBase> smashTime, goldHammerNumber, silverHammerNUmber;
	// "state" is 1 on the last day of the week, 2 before it.
	Ref<Animator> anim;

private:
	void Open(EPiggyType piggy);
	void ShowPage(Ref<Node> page);
};

class SlotsLuckypiggyReward : public Component {
public:
	void SetPiggy(EPiggyType type);
	void OnGetReward(Args);

	// The children are the pigs, in their order.
	Ref<Node> goldPiggy, silverPiggy;
	Ref<LabelBase> hammers;
	Ref<Node> hammerGold, hammerSilver, hammerTrial;

private:
	static void Strike(const PiggyRewardInfo &blow);
	void ShowHammers();

	const PiggyInfo &Piggy() const
	{
		return piggyType == EPiggyType::GoldPiggy ? SlotsMissionModel::goldPiggyInfo : SlotsMissionModel::silverPiggyInfo;
	}

	EPiggyType piggyType = EPiggyType::GoldPiggy;
};

class SlotsLuckypiggyCell : public Component {
public:
	void SetPigState(int index, int state);
	void OnBtnPig();
	void OnGetReward(Args);

	int piggyType = 1;
	Ref<Node> brokenPiggy, unbrokenPiggy, effectReward;

private:
	void HideReward() { effectReward->SetActive(false); }

	int rewardId = 0;
};

class SlotsLuckypiggyRules : public Component {
public:
	void OnBtnRight() { Turn(1); }
	void OnBtnLeft() { Turn(-1); }

	List<Ref<Node>> rules;

private:
	void Turn(int by);

	int index = 0;
};
}
