#pragma once

#include "client/rewards/SlotsLevelUpSpecial.h"
#include "client/wallet/Wallet.h"

namespace NS_SLOTS {
// The level bar at a fish table. Each shot moves the bar at once; the server decides when it is full.
class SlotsFishLevel : public Component {
public:
	void OnStart() override;
	void OnFrame() override;
	void OnLevelProgress(double fraction);
	void OnPlayLevelUpAnim();
	// Shows what the next level needs, and its reward.
	void OnBtnBoard();

	Ref<LabelBase> textLevel, textProgress;
	Ref<Node> lvMax;
	Ref<Slider> slider;
	Ref<Node> nodeRewardBoard, nodeDetailBoard;
	Ref<LabelBase> levelUpRewardCoin, levelUpRewardDiamond, nextLevelNeedExp, nextLevelRewardCoin;

private:
	Routine PlayLevelUp();
	Routine ShowSmallLevelUp(float afterSeconds);
	void FillBar(double fraction);
	void ShowLevel();
	// Shows what the last levels have brought, at that place.
	Ref<Node> ShowReward(const Node &place);
	// Adds what the last levels have brought to what the board tells. False if there is nothing to tell.
	bool AddReward();
	void ReleaseReward() { Wallet::ReleaseFrom(node); }
	void HideReward();
	void HideDetail();

	// What the board tells.
	int64_t toldCoins = 0, toldDiamonds = 0;
	double boardEndTime = 0;
};
}
