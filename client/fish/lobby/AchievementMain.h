// The window of achievements: groups on the left, the chosen one unfolded; on the right what is to be reached, and above
// that how far the great reward is.
#pragma once

#include "Achievement.h"
#include "SideTab.h"
#include "WindowBase.h"

namespace Rivu {
class ActivityTipsPointer;

// Pressed, it tells more of what is to be done.
class AchievementDetail : public Component {
public:
	void SetData(Obj<AchievementInfo::AchieveSub::AchieveDetail> row);
	void OnClickDetail();
	void OnBtnReward();

	Ref<Label> textAchieveName, textAchieveDetail, textAchieveProcess, achievePoint, textReward, textCollect;
	Ref<Image> rewardImg, processImg;
	Ref<Node> btn, unfinished, receivedImg;
	Ref<ActivityTipsPointer> tips;

private:
	Obj<AchievementInfo::AchieveSub::AchieveDetail> data;
	bool isSelected = false;
};

class AchievementMain : public WindowBase {
public:
	void OnStart() override { ShowMainView({}); }
	void ShowMainView(Args);
	void OnMain(Args args);
	void OnSub(Args args);
	void OnClickReward(Args args);
	void OnReward(Args args);
	void OnBtnClose();
	void OnBtnRules();

	// Patterns of the tabs; copies stand beside them.
	Ref<SideTab> mainItem, subItem;
	Ref<LongList> detailScrollView;
	Ref<Image> proObj, bigReward;
	Ref<Label> achievePro;
	Ref<ActivityTipsPointer> mainRewardTips;
	// On its way: what was collected, and its points.
	Ref<Node> achievementReward, obEffect;
	Ref<ParticleSystem> particlePoint;

private:
	using Row = Obj<AchievementInfo::AchieveSub::AchieveDetail>;
	// Those listed that can be collected.
	std::vector<Row> Ready() const;
	void SetMainProgress();
	void OnPointLanded();
	void CollectNext();
	void AddTab(Ref<SideTab> pattern, int32_t id, const Text &name, bool isSelected, bool isDue);
	void InitDetail();
	void ShowRow(int i, Ref<Node> row);

	std::vector<Ref<Node>> tabs;
	// Where they start.
	Vec3 rewardPos, particleStartPos;
	// What the last tap has still to collect; of several, their rewards wait for this node to go.
	std::set<int64_t> due;
	Ref<Node> gathered;
	// The bar follows the points.
	bool isFlying = false;
	// The chosen group shows no parts.
	bool isFolded = false;
	// The group and its part whose goals are listed.
	std::pair<int32_t, int32_t> shown;
	AchievementInfo::Rows achieveDetails;
};
}
