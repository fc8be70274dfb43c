#pragma once

#include "SlotsDailyDashModel.h"
#include "client/ui/tips/TimedNotice.h"
#include "client/ui/widgets/TaskProgress.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The daily dash in the corner of every machine: the progress of the task, and its end after the spin. Super tasks follow
// the tasks of the day.
class SlotsDailyDashInGame : public Component {
public:
	void OnStart() override;
	void OnDisable() override;
	void OnBtnDailyDash();

	void OnEvtGetTaskInfo();
	void OnEvtGetPassInfo();
	void OnPaid(const Rewards &rewards);
	void OnAnimStart();
	// The finished tasks have been shown: goes on with the next one.
	void EndShow();

	Ref<TaskProgress> Img_daily_progress, Img_super_progress;
	Ref<LabelBase> text_daily_spin, text_super_spin;
	Ref<Node> Img_icon_gift, Img_icon_complete;
	Ref<Animator> main_anim;

private:
	Ref<TaskProgress> Gauge(DashTasks which) const { return which == DashTasks::DAILY ? Img_daily_progress : Img_super_progress; }
	void SetProgressType();
	void ShowFinishedTasks();

	// How many steps of the track are reached, on its free and on its paid side.
	struct Steps {
		int freePassNum, payPassNum;
	};

	// Tells which steps the last task has reached.
	static void QueueNewSteps(const Steps &before, const Steps &now);
	void Tick();

	// The chain whose finished tasks are being shown.
	std::optional<DashTasks> shown;
	// The steps that the last message has told; none before the first one.
	std::optional<Steps> reachedSteps;
};

// The rewards at a step of the track that was just reached.
class SlotsDailyDashStep : public TimedNotice {
public:
	Ref<Node> Show(const std::vector<Text> &icons);

	Ref<Image> rewardItemFree, rewardItemPaid;
};
}
