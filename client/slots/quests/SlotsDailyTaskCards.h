// The cards of the missions, and their ring beside the reels.
#pragma once

#include "SlotsMissionModel.h"
#include "TaskCard.h"
#include "client/ui/TaskProgress.h"

namespace NS_SLOTS {
// A card that only shows the number of its mission.
class MissionTitle : public Component {
public:
	void SetTaskTitle(int number);

	Ref<LabelBase> task_title;
};

// The card of a locked mission.
class SlotsDailytaskUnlock : public MissionTitle {};
// The card of a finished mission.
class SlotsDailytaskComplete : public MissionTitle {};

// The card of the running mission.
class SlotsDailyTaskDoing : public TaskCard {
public:
	void SetTaskInfo(const DailyTask &task, int index);
	void OnBtnCollect();
	void OnEventReceiveReward(Args);
	void OnRewardFinish(Args);

	Ref<LabelBase> task_title;
	// The points, which fly to the bar of the week.
	Ref<Node> task_point_go;
	Ref<Button> collect;
	Ref<Animator> anim;

private:
	void OnTaskComplete();
	void OnPointsArrived();

	// Its place among the missions of the day.
	int taskIndex = 0;
	// How far this mission's reward is.
	enum class Payment { NONE, REQUESTED, SHOWN };
	Payment payment = Payment::NONE;
};

// The progress of the mission, beside the reels.
class SlotsDailyTaskGame : public Component {
public:
	void OnStart() override;
	void OnEventUpdatePrgress(Args);
	void OnEventUpdateTaskInfo(Args) { ShowProgress(); }
	void OnBtnTask();

	Ref<TaskProgress> gauge;
	Ref<Node> iconGift, iconComplete, claim;

private:
	void ShowProgress();
	void ShowIcons();
	void Tick();
};
}
