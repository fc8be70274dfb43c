// The windows that show rewards, in both games. The answer to a tap is collected by itself after a short time;
// other rewards wait longer for the player to collect them.
#pragma once

#include "GameRewardItem.h"
#include "RewardWindow.h"

namespace NS_SLOTS {
// The common part: countdown, button and closing.
class SlotsRewardWindow : public RewardWindow {
public:
	void OnStart() override;
	void OnBtnCollect() { Collect(); }
	// A tap beside the button.
	void OnBtnMask();
	void Hurry() override;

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
	void ShowCause(const Text &causeName) override;
	void ShowRelic(const std::optional<MsgArtifactAddition> &addition);
	// Tells the game that no further reward window follows.
	static void TriggerEnd();
	virtual void FlyCoins() {}
	// After this time the coins fly by themselves.
	virtual float ReadingSeconds() const { return occasion == Occasion::GLANCE ? 1.6f : 2.8f; }
	void FlyFrom(Ref<Node> from, int64_t count, int evtId);
	// How wide the rewards are together; 0 when they fit on any card.
	virtual float ContentWidth() const { return 0; }
	virtual bool IsSingle() const { return true; }

private:
	// Whether the reward answers a tap: it is then collected by itself after a short time.
	bool IsAnswer() const { return occasion == Occasion::ANSWER || occasion == Occasion::GLANCE; }
	void CountDown();
	void PlaceParts();
	void ShowAsCard();
	void Collect();

	// After this time a reward without a tap is collected by itself; a purchase stays longer.
	static constexpr int COUNTDOWN_SECONDS = 6, PURCHASE_SECONDS = 10;
	static constexpr float ANSWER_Y = -96;
	int countTime = COUNTDOWN_SECONDS;
	// How long the countdown waits for a window that covers this one.
	int secondsToWaitCovered = 20;
	bool isCollected = false;
	const double openTime = Time::GameTime();
};

// The window for coins only.
class SlotsRewardCoin : public SlotsRewardWindow {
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
	int evtId = MsgGiftItem::NO_CHANGE;
};

// The window for other rewards. The template has a fixed number of cells; further rewards open in the next window
// after this one.
class SlotsRewardView : public SlotsRewardWindow {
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
	void ShowName(const MsgGiftItem &gift);

	static constexpr float CELL_SPACING = 18;
	int shownCells = 0;
	// The rewards that did not fit into the cells. The next window shows them.
	Rewards giftItemTmp;
};
}
