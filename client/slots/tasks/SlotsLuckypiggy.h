// The pigs that the player breaks with hammers on the last day of the week.
#pragma once

#include "SlotsMissionModel.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Page 1 has both kinds of pigs and their hammers, page 2 the pigs of one kind, page 3 the rules.
class SlotsLuckypiggyMain : public Component {
public:
	void OnEnable() override;
	void OnEventUpdateLuckypiggy();
	void OnNextDay();
	void OnBtnGoldPiggy() { ShowPigs(EPiggyType::GoldPiggy); }
	void OnBtnSilverPiggy() { ShowPigs(EPiggyType::SilverPiggy); }
	void OnBtnRule() { ShowPage(page3); }
	void OnBtnBack();

	Ref<Node> page1, page2, page3;
	Ref<LabelBase> smashTime, goldHammerNumber, silverHammerNUmber;
	// The animator's "state" is an AnimState.
	Ref<Animator> anim;

private:
	// The pigs can be broken on the last day of the week.
	enum AnimState { LAST_DAY = 1, EARLIER_DAY };

	void Tick();
	void ShowPigs(EPiggyType kind);
	void ShowPage(Ref<Node> page);
};

// The pigs of one kind, and the hammer that flies to one of them.
class SlotsLuckypiggyReward : public Component {
public:
	void SetPiggy(EPiggyType type);
	void OnGetReward();

	// The children are the pigs, in their order.
	Ref<Node> goldPiggy, silverPiggy;
	Ref<LabelBase> hammers;
	Ref<Node> hammerGold, hammerSilver, hammerTrial;

private:
	void ThrowHammer(Ref<Node> pig, const PiggyRewardInfo &blow);
	void ShowHammers();
	Ref<Node> Pigs() const { return piggyType == EPiggyType::GoldPiggy ? goldPiggy : silverPiggy; }

	EPiggyType piggyType = EPiggyType::GoldPiggy;
};

// A pig, and what it holds once it is broken.
class SlotsLuckypiggyCell : public Component {
public:
	void SetPigState(int index, bool isPigBroken);
	void OnBtnPig();
	// The hammer has arrived: the pig breaks.
	void OnGetReward(const PiggyRewardInfo &blow);

	EPiggyType piggyType = EPiggyType::GoldPiggy;
	Ref<Node> brokenPiggy, unbrokenPiggy, effectReward;

private:
	void HideReward() { effectReward->SetActive(false); }

	// The pig's number for the server, from 1.
	int rewardId = 0;
	bool isBroken = false;
};

// The rules, page by page.
class SlotsLuckypiggyRules : public Component {
public:
	void OnBtnRight() { TurnPages(1); }
	void OnBtnLeft() { TurnPages(-1); }

	SharedList<Ref<Node>> rules;

private:
	void TurnPages(int step);

	int index = 0;
};
}
