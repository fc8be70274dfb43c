// The windows in which GameReward shows rewards, in both games.
#pragma once

#include "CollectWindow.h"
#include "GameRewardItem.h"

namespace NS_SLOTS {
// The window for coins only.
class SlotsRewardCoin : public CollectWindow {
public:
	void OnStart() override;
	void OnDisable() override;
	void OnHide() override;

	Ref<LabelBase> coins;
	// Where the boss stands who has paid.
	Ref<Node> stage;
	// The coins beside the one in the middle: each pair shows from ten times as much as the one before.
	SharedList<Ref<Node>> pairs;

private:
	void ShowReward() override;
	void FlyCoins() override;
	void ShowHeap();
	void LetBossPay();
	int64_t Count() const { return content.rewards.At(0)._count; }

	// Id of the wallet's hold; 0 for none.
	int evtId = 0;
	Ref<Animator> boss;
};

// The window for other rewards. The template has a fixed number of cells; further rewards open in the next window
// after this one.
class SlotsRewardView : public CollectWindow {
public:
	void OnStart() override;
	void OnHide() override;

	Ref<Node> bg;
	// The boss who has paid cheers at both sides, in place of the gifts.
	Ref<Node> crowd, gifts;
	// The name of a single item; several have no room for names.
	Ref<LabelBase> itemName;
	SharedList<Ref<GameRewardItem>> rewardItems;
	// How large one thing is shown, then each of two, and so on; more have their normal size.
	SharedList<float> scalesOfFew;

private:
	void ShowReward() override;
	void FlyCoins() override;
	float ReadingSeconds() const override;
	float ContentWidth() const override;
	bool IsSingle() const override { return shownCells == 1; }
	void FillCells();
	void SpreadOverRows(int count);
	void EnlargeFew();
	static void EnlargeCoins(Node &cell);
	static void NameBalls(GameRewardItem &cell);
	void ShowName(const MsgGiftItem &gift);

	static constexpr float CELL_SPACING = 18;
	int shownCells = 0;
	// The rewards that did not fit into the cells. The next window shows them.
	Rewards giftItemTmp;
};
}
