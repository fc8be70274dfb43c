// The achievements window: groups on the left, the achievements of the selected one on the right, and above them the progress
// towards the grand reward.
#pragma once

#include "Achievement.h"
#include "client/ui/widgets/SideTab.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
class ActivityTipsPointer;

struct RewardPressed {
	static constexpr const char *EVENT = "click_achievement_reward_btn";
	Vec3 rewardPos, pointsPos;
	Text icon;
	int64_t count = 0;
	// The row of the achievement; only scripts read it.
	int row = 0;
};

// An achievement. A tap on the row shows its long description.
class AchievementDetail : public Component {
public:
	void SetData(AchievementInfo::Row row);
	void OnClickDetail();
	void OnBtnReward();

	Ref<Label> textAchieveName, textAchieveDetail, textAchieveProcess, achievePoint, textReward;
	Ref<Image> rewardImg, processImg;
	Ref<Node> btn, unfinished, receivedImg;
	Ref<ActivityTipsPointer> tips;

private:
	AchievementInfo::Row data;
	bool isSelected = false;
};

// The window with the groups and their achievements.
class AchievementMain : public WindowBase {
public:
	void OnStart() override { ShowMainView(); }
	void ShowMainView();
	void OnGroupTap(int id);
	void OnPartTap(int id, bool isOpening);
	void OnClickReward(const RewardPressed &pressed);
	void OnReward(const AchievementClaimed &claimed);
	void OnRefused();
	void OnBtnClose();
	void OnBtnRules();
	// Claims all reached achievements of the list.
	void OnBtnAll();

	// The originals of all tabs.
	Ref<SideTab> groupTab, partTab;
	Ref<LongList> detailScrollView;
	Ref<Image> proObj, bigReward;
	Ref<Label> achievePro;
	Ref<ActivityTipsPointer> mainRewardTips;
	Ref<Node> btnAll;
	// The reward and the points, shown while they fly.
	Ref<Node> achievementReward, obEffect;
	Ref<Image> rewardIcon;
	Ref<LabelBase> rewardCount;
	Ref<ParticleSystem> particlePoint;

private:
	struct Group {
		int mainId = 0, subId = 0;
		bool operator==(const Group &) const = default;
	};

	void SetMainProgress();
	void FlyReward(const Rewards &rewards);
	void FlyPoints();
	void OnPointLanded();
	void ClaimNext();
	void AddTab(Ref<SideTab> prefab, const SideTab::Content &content);
	void InitDetail();
	void ShowRow(int i, Ref<Node> row);

	std::vector<Ref<Node>> tabs;
	// Start positions of reward and points.
	Vec3 rewardPos, particleStartPos;
	// The achievements that are still to be claimed, one after the other, and the group of each.
	std::map<int64_t, int> toClaim;
	// Holds back the rewards of these achievements until all are claimed.
	Ref<Node> gatheredRewards;
	bool arePartsHidden = false;
	Group listedGroup;
	AchievementInfo::Rows achieveDetails;
};
}
