#include "SlotsMission.h"

#include "GameReward.h"
#include "Readable.h"
#include "RollingNumber.h"
#include "Settings.h"
#include "SlotsDailyTaskCards.h"
#include "SlotsMsgFactory.h"
#include "Tween.h"
#include "View.h"
#include "WrappedValue.h"

using namespace std;

namespace NS_SLOTS {
// The tab that is deselected calls this, too.
void SlotsMission::ShowPage(Ref<Toggle> tab, Ref<Node> page)
{
	if(!tab->IsOn() || page->IsActive())
		return;
	dailytask->SetActive(page == dailytask);
	luckypiggy->SetActive(page == luckypiggy);
}

void SlotsDailyTask::OnEnable()
{
	SlotsMsgFactory::SlotsDailyTaskGetInfo();
	CallNowAndEvery(&SlotsDailyTask::Tick, 1);
}

void SlotsDailyTask::OnEventUpdateView(Args)
{
	ShowWeek(SlotsMissionModel::week_task_progress);
	DestroyChildren(content);
	for(int i = 0; i < SlotsMissionModel::TaskCount(); ++i) {
		const DailyTask &task = SlotsMissionModel::dailyTasks[i];
		const bool isCollected = task.task_progress == DailyTask::COLLECTED;
		// A mission whose reward is still being shown keeps its card, which plays the end.
		if(isCollected && Settings::GetInt(SlotsMissionModel::StateKey(i)) == SlotsMissionModel::OVER)
			Asset::LoadPrefab<SlotsDailytaskComplete>(content, "slots_mission", "task_complete")->SetTaskTitle(i + 1);
		else if(task.task_progress == DailyTask::LOCKED)
			Asset::LoadPrefab<SlotsDailytaskUnlock>(content, "slots_mission", "task_unlock")->SetTaskTitle(i + 1);
		else
			Asset::LoadPrefab<SlotsDailyTaskDoing>(content, "slots_mission", "task_cell")->SetTaskInfo(task, i);
	}
}

void SlotsDailyTask::OnEventReceiveWeekReward(Args) { GameReward::ShowReward(SlotsMissionModel::taskRewards); }

// The points of a mission have flown to the bar; the server has already added them.
void SlotsDailyTask::OnRewardFinish(Args)
{
	ShowWeek(SlotsMissionModel::week_task_progress + SlotsMissionModel::taskPoint);
	SlotsMsgFactory::SlotsDailyTaskGetInfo();
}

void SlotsDailyTask::Tick()
{
	time_left->text = Readable::FormatCountdown(SlotsMissionModel::daily_time_left);
	week_time_left->text = Config::Str("string_daily_dash_left") + " " +
		Readable::FormatCountdown2(int64_t(SlotsMissionModel::week_time_left));
	SlotsMissionModel::RequestWhenOver();
}

void SlotsDailyTask::CollectChest(SlotsMissionModel::Chest chest) { SlotsMsgFactory::SlotsMissionCollectWeekTaskReward(chest); }

void SlotsDailyTask::ShowWeek(int64_t points)
{
	constexpr float FILL_SECONDS = 0.6f;
	if(SlotsMissionModel::ChestCount() < SlotsMissionModel::BIG_CHEST)
		return;
	const int32_t target = SlotsMissionModel::ChestTask(SlotsMissionModel::BIG_CHEST).task_target;
	Tween::Fill(week_slider->node, target ? float(points) / float(target) : 0, FILL_SECONDS);
	week_progress->text = to_string(points) + " / " + to_string(target);
	ShowChest(small_gift, SlotsMissionModel::SMALL_CHEST, points);
	ShowChest(big_gift, SlotsMissionModel::BIG_CHEST, points);
}

void SlotsDailyTask::ShowChest(Ref<Node> picture, SlotsMissionModel::Chest chest, int64_t points)
{
	const WeekTask &task = SlotsMissionModel::ChestTask(chest);
	const bool isDue = points >= task.task_target && !task.is_got;
	picture->Get<Button>()->interactable = isDue;
	picture->Get<Animator>()->Play(isDue ? "call" : "rest");
	picture->Find("text")->Get<Label>()->text = to_string(task.task_target);
	picture->Find("light")->SetActive(isDue);
	picture->Find("done")->SetActive(task.is_got);
}

REFLECT(SlotsMission, WindowBase)
{
	FIELDS(toggle_dailytask, toggle_luckypiggy, dailytask, luckypiggy);
	METHODS(OnBtnDailyTask, OnBtnLuckyPiggy);
}

REFLECT(SlotsDailyTask, Component)
{
	FIELDS(time_left, week_time_left, content, week_slider, week_progress, small_gift, big_gift);
	METHODS(OnBtnSmallGift, OnBtnBigGift);
	ON_EVENT("evt_update_daily_task_info", OnEventUpdateView);
	ON_EVENT("evt_receive_week_reward", OnEventReceiveWeekReward);
	ON_EVENT("evt_update_week_progress", OnRewardFinish);
	ON_EVENT("evt_task_complete", OnEventUpdateView);
}
}
