/*
 * Shows the day's tasks and the boxes that activity points open. The page keeps no data of its
 * own: the static state of `ActivityDailyTask` is drawn anew at the start, on each update event
 * and after a reward.
 */
#include "DailyTaskPage.h"

#include "ActivityDailyTask.h"
#include "GameReward.h"
#include "NetSender.h"
#include "Numbers.h"
#include "Tasks.h"
#include "View.h"

namespace Rivu {
using Task = ActivityDailyTask;

void DailyTaskBox::OnBtnOpen()
{
	// Levels count from 1, the states from 0. A box that isn't ready sends nothing.
	if(Task::rewardStatue.At(level - 1) == Task::READY)
		NetSender::SendFishMsg("daily_quest", "reward", {{"rewardLevel", level}});
}

void DailyTaskPage::OnStart()
{
	NetSender::SendFishMsg("daily_quest", "update");
	// Draws what is known already, without waiting for the answer.
	OnUpdate({});
}

void DailyTaskPage::OnUpdate(Args)
{
	// Starts at 1 so that the division below never meets 0, even without any box. The highest box
	// is the full bar: with boxes at 20, 50 and 100, 50 points fill 0.5.
	int32_t most = 1;
	for(int i = 0; i < boxes.Size(); ++i) {
		Obj<Config::DailyQuestReward> box = Config::GetDailyQuestReward(i + 1);
		most = std::max(most, box ? box->active_value : 0);
		boxes.At(i)->points->text = box ? std::to_string(box->active_value) : "";
		for(int state = 0; state < boxes.At(i)->states.Size(); ++state)
			boxes.At(i)->states.At(state)->SetActive(Task::rewardStatue.At(i) == state);
	}
	activeValue->text = std::to_string(Task::activeValue);
	progress->fillAmount = std::min(float(Task::activeValue) / float(most), 1.f);
	tasks->Fill(int(Task::items.size()), {this, &DailyTaskPage::ShowTask});
}

void DailyTaskPage::ShowTask(int i, Ref<Node> row)
{
	const Task::Item &task = Task::items[size_t(i)];
	row->Find("name")->Get<Label>()->text = task.task;
	row->Find("points/text")->Get<Label>()->text = std::to_string(task.reward);
	// A goal of 0 leaves the bar empty instead of dividing by it.
	row->Find("process/fill")->Get<Image>()->fillAmount = task.goalVal > 0 ? std::min(task.currVal / task.goalVal, 1.f) : 0;
	row->Find("process/text")->Get<Label>()->text = Numbers::Grouped(int64_t(task.currVal)) + "/" + Numbers::Grouped(int64_t(task.goalVal));
	row->Find("done")->SetActive(task.finish);
}

void DailyTaskPage::OnReward(Args)
{
	GameReward::ShowReward(Task::gifts);
	OnUpdate({});
}

REFLECT(DailyTaskBox, Component)
{
	FIELDS(level, points, states);
	METHODS(OnBtnOpen);
}
REFLECT(DailyTaskPage, Component)
{
	FIELDS(boxes, progress, activeValue, tasks);
	HEARS("evt_daily_task_show_mainview", OnUpdate);
	HEARS("evt_daily_task_box_getreward", OnReward);
	HEARS("evt_daily_box_bigreward", OnReward);
}
}
