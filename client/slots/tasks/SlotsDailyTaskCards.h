// The cards of the daily tasks.
#pragma once

#include "SlotsMissionModel.h"
#include "TaskCard.h"

namespace NS_SLOTS {
// A card that only shows the number of its task.
class TaskTitle : public Component {
public:
	void SetTaskTitle(int number);

	Ref<LabelBase> task_title;
};

// The card of a locked task.
class SlotsDailytaskUnlock : public TaskTitle {};
// The card of a finished task.
class SlotsDailytaskComplete : public TaskTitle {};

// The card of the running task.
class SlotsDailyTaskDoing : public TaskCard {
public:
	void SetTaskInfo(int index);
	void OnBtnCollect();
	void OnEventReceiveReward();
	void OnRewardFinish();

	Ref<LabelBase> task_title;
	// The points, which fly to the bar of the week.
	Ref<Node> task_point_go;
	Ref<Button> collect;
	Ref<Animator> anim;

private:
	void OnTaskComplete();
	void OnPointsArrived();

	// The task's place among those of the day.
	int taskIndex = 0;
	// How far this task's reward is.
	enum class Payment { NONE, REQUESTED, SHOWN };
	Payment payment = Payment::NONE;
};
}
