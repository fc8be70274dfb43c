// The windows in which GameReward shows rewards, in both games.
#pragma once

#include "GameRewardItem.h"
#include "RewardWindow.h"

namespace Rivu {
// A reward that the player collects, or that is collected by itself after some time, see WindowBehaviour.
class CollectWindow : public RewardWindow {
public:
	void OnStart() override;
	void OnBtnCollect() { Collect(); }
	// A tap beside the button.
	void OnBtnMask();
	void CloseEarly() override;

	Ref<Animator> anim;
	Ref<LabelBase> countdown;
	Ref<Node> btnCollect;
	// Takes the taps beside the window.
	Ref<Node> mask;
	Ref<Node> rays;
	// The celebration of a large purchase.
	Ref<Node> celebration;
	Ref<LabelBase> cause;
	Ref<LabelBase> relic;

protected:
	WindowBehaviour Behaviour() const { return BehaviourOn(occasion); }
	void ShowCause(const Text &causeName) override;
	void ShowRelic(const std::optional<MsgArtifactAddition> &addition);
	// Tells the game that no further reward window follows.
	static void TriggerEnd();
	virtual void FlyCoins() {}
	// After this time the coins fly by themselves.
	virtual float ReadingSeconds() const { return Behaviour().readingSeconds; }
	void FlyFrom(Ref<Node> from, int64_t count, HeldGains::HoldId evtId);
	// How wide the rewards are together; 0 when they fit on any card.
	virtual float ContentWidth() const { return 0; }
	virtual bool IsSingle() const { return true; }

private:
	bool HasButton() const { return Behaviour().countdownSeconds > 0; }
	void CountDown();
	void PlaceParts();
	void ShowAsCard();
	void Collect();

	// Where the middle of a window without a button lies.
	static constexpr float ANSWER_Y = -96;
	// Seconds since the countdown began.
	int countedSeconds = 0;
	// How long the countdown waits for a window that covers this one.
	int secondsToWaitCovered = 20;
	bool isCollected = false;
	const double openTime = Time::GameTime();
};
}

namespace NS_SLOTS {
// The window for coins only.
class SlotsRewardCoin : public CollectWindow {
public:
	void OnDisable() override;
	void OnHide() override;

	Ref<LabelBase> coins;
	// The coins beside the one in the middle: each pair shows from ten times as much as the one before.
	List<Ref<Node>> pairs;

private:
	void ShowReward(const Rewards &rewards, const std::optional<MsgArtifactAddition> &artifactAddition) override;
	void FlyCoins() override;
	void ShowHeap();

	int64_t count = 0;
	// Id of the wallet's hold; 0 for none.
	HeldGains::HoldId evtId = 0;
};

// The window for other rewards. The template has a fixed number of cells; further rewards open in the next window
// after this one.
class SlotsRewardView : public CollectWindow {
public:
	void OnHide() override;

	Ref<Node> bg;
	// The name of a single item; several have no room for names.
	Ref<LabelBase> itemName;
	List<Ref<GameRewardItem>> rewardItems;
	// How large one thing is shown, then each of two, and so on; more have their normal size.
	List<float> scalesOfFew;

private:
	void ShowReward(const Rewards &rewards, const std::optional<MsgArtifactAddition> &artifactAddition) override;
	void FlyCoins() override;
	float ReadingSeconds() const override;
	float ContentWidth() const override;
	bool IsSingle() const override { return shownCells == 1; }
	void SpreadOverRows(int count);
	static void EnlargeCoins(Node &cell);
	static void NameBalls(GameRewardItem &cell);
	void ShowName(const MsgGiftItem &gift);

	static constexpr float CELL_SPACING = 18;
	int shownCells = 0;
	// The rewards that did not fit into the cells. The next window shows them.
	Rewards giftItemTmp;
};
}
