#pragma once

#include "FortuneQuestTips.h"
#include "SlotsDailyDashRewards.h"
#include "TaskCard.h"

namespace NS_SLOTS {
// The task of a chain, or the word that all of it is done.
class SlotsDailyDashCard : public TaskCard {
public:
	void OnEnable() override { OnEvtGetTaskInfo({}); }
	void OnEvtGetTaskInfo(Args);
	void CountDown();
	// A tap on its coins, or its points, tells what these are for; elsewhere it goes.
	void OnBtnIcon(int reward);
	void OnEvtHideDailyAndSuperDesc(Args args);

	bool isSuper = false;
	Ref<Node> tasking, finish;
	// Over a greater task while there are others of the day.
	Ref<Node> waiting;
	Ref<Lettering> left_time;
	// One for each task of the day; those before the current one have their check.
	List<Ref<Node>> steps;
	Ref<FortuneQuestTips> reward_desc;
};

// The tasks that are on, and the next reward of the track.
class SlotsDailyDashMission : public Component {
public:
	void OnEnable() override;
	void RefreshMissionPointsUI(Args);

	Ref<Node> Go_points, Go_top;
	Ref<Lettering> Text_points_process;
	Ref<Image> Img_points_fill;
	Ref<SlotsDailyDashPassRewardItem> rewardItemScript;
};
}
