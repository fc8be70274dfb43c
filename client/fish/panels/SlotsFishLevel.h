#pragma once

#include "client/rewards/SlotsLevelUpSpecial.h"
#include "client/wallet/Wallet.h"

namespace NS_SLOTS {
// The level bar at a fish table. Each shot moves the bar at once; the server decides when it is full.
class SlotsFishLevel : public Component {
public:
	void OnStart() override;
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
	// Whether nothing that the player reads stands where the reward would.
	bool IsBoardFree() const;
	Routine ShowSmallLevelUp(float afterSeconds);
	void FillBar(double fraction);
	void ShowLevel();
	void ShowReward(const LevelUp &levelUp);
	void ReleaseReward() { Wallet::ReleaseFrom(node); }
	void HideReward();
	Vec3 FindBoardPlace();
	Vec2 RewardSize() const;
	// Moves the reward off a boss that has come.
	void StepAside();
	void HideDetail();

	// The place of the reward board when nothing is in its way.
	Vec3 boardPlace;
	// When the reward of the last level has appeared.
	double rewardTime = 0;
};
}
