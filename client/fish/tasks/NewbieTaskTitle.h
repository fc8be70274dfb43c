#pragma once

#include "TaskBanners.h"

namespace Rivu {
// The banner of a newcomer's task: the progress, and the reward to tap.
class NewbieTaskTitle : public GameTaskBaseTitle {
public:
	void OnEnable() override;
	void OnStart() override { RefreshUI(); }
	void OnDisable() override;
	void OnBtnGetReward();
	void RefreshUI();
	void OnRewardGeted();
	void OnAnimLiuguangPlay();
	void OnSkill(const auto &skill);
	void OnFireTipsOpen();
	void OnFireTipsClose();

	Ref<Image> goalFish, goalSkill, rewardIcon;
	Ref<LabelBase> rewardCount, taskName;
	// The progress in numbers, and as a bar.
	Ref<LabelBase> jinduShuoming;
	Ref<Image> jindutiao;
	// The light at the bar's end.
	Ref<Node> jinduguang;
	// The light that runs over a finished task.
	Ref<Node> liuguang;
	// The seal of a finished task as it comes down.
	Ref<Node> complete;
	// The seal as it stays.
	Ref<Node> staticCompleteImg;
	// The mark of a waiting reward.
	Ref<Node> tipsNode;
	// The hand that points at the mark.
	Ref<Node> tipsAnim;
	Ref<Node> panel, lockTips, freezeTips;

private:
	// Shows the progress, and celebrates its end.
	void ProcessJindutiao();
	void ShowProgress();
	void CelebrateFinish();
	void ShowRewardMark();
	void PointAtReward();
	Ref<Node> HintForSkill() const;
	void ShowSkillHint();
	void HideTitle();

	// The newest banner: the one before may still be closing.
	static inline Ref<NewbieTaskTitle> newestBanner;
	// The task on the banner; none before the first answer.
	std::optional<int> taskId;
	// Whether the hand may point at the reward: not while the hint how to fire is shown.
	bool canShowFinishANim = false;
	// How far the player is. Once the reward has been paid, the banner is about to close.
	enum { COUNTING, FINISHED, PAID } stage = COUNTING;
};

// The text that announces a task, and flies to the place of its banner.
class NewbieTaskRewukaishiAnim : public Component {
public:
	void OnFrame() override;
	void OnAnimFinish() { Run(&NewbieTaskRewukaishiAnim::FlyAway); }

	Ref<Node> anim, parent;

private:
	Routine FlyAway();
	void OpenBanner();

	bool isBannerOpen = false;
};

// The light runs over a finished task twice.
class NewbieLiuguangAnim : public Component {
public:
	void OnEnable() override { loopCount = 0; }
	void OnAnimPlayEnd();

private:
	int loopCount = 0;
};
}
