// The windows that show what the player was given, in the fish game as well. What he has just asked for goes to his purse by itself;
// what comes unasked waits for him to collect it, for a while.
#pragma once

#include "GameRewardItem.h"

namespace NS_SLOTS {
using namespace Rivu;

// What both have in common: the count-down and the way out.
class SlotsRewardWindow : public RewardWindow {
public:
	void OnStart() override;
	void OnBtnCollect();
	// A tap beside the button.
	void OnBtnMask();
	void TellCause(const Text &words) override;
	void Hurry() override;

	Ref<Animator> anim;
	Ref<Lettering> countdown;
	Ref<Node> btnCollect;
	// What lies between it and the scene.
	Ref<Node> shade, mask, rays, ground;
	// What celebrates a treasure.
	Ref<Node> great;
	// What it is for.
	Ref<Lettering> cause;
	// That a relic has added to it.
	Ref<Lettering> relic;

protected:
	void TellRelic(const std::optional<MsgArtifactAddition> &addition);
	// Nothing more will follow.
	static void TellEnd();
	virtual void FlyCoins() {}
	// How many seconds it stays before the coins fly by themselves.
	virtual float ReadingTime() const { return isBrief ? 1.6f : 2.8f; }
	void FlyFrom(Ref<Node> from, int evtId) const;

private:
	void CountDown();
	void ShowAside();

	// In seconds: until one that nobody has asked for collects itself, and one that was bought.
	static constexpr int PATIENCE = 6, A_LOOK = 10;
	// What is left of that, and for how long it waits for what lies over it.
	int countTime = PATIENCE, patience = 20;
	bool clicked = false;
	const double opened = Time::GameTime();
};

// Coins and nothing else.
class SlotsRewardCoin : public SlotsRewardWindow {
public:
	void ShowReward(const Rewards &msgGiftItems, const std::optional<MsgArtifactAddition> &artifactAddition) override;
	void OnDisable() override;
	void OnDestroy() override;

	Ref<Lettering> coins;

private:
	void FlyCoins() override;

	int evtId = MsgGiftItem::NEVER;
};

// The reward window of both games. It holds as many rewards as its template has cells; the rest comes in the next window, which
// opens when this one has gone.
class SlotsRewardView : public SlotsRewardWindow {
public:
	void ShowReward(const Rewards &msgGiftItems, const std::optional<MsgArtifactAddition> &artifactAddition) override;
	void OnDestroy() override;

	Ref<Node> bg;
	// What a single one is called; several have no room for it.
	Ref<Lettering> thing;
	List<Ref<GameRewardItem>> rewardItems;

private:
	void FlyCoins() override;
	float ReadingTime() const override;
	void Balance(int count);

	Rewards giftItemTmp;
};
}
