/*
 * Shows the missions of the day as a list of cards, and the points of the week as a bar with two
 * chests. Opening the page requests the missions, and the event that follows rebuilds the cards
 * and the week from SlotsMissionModel. A tick each second rewrites both countdowns and lets
 * SlotsTaskSender renew the missions. A chest is claimed by a request, and its reward is shown
 * when the event for it arrives.
 */
#include "SlotsDailyTask.h"

#include "SlotsDailyTaskCards.h"
#include "SlotsTaskSender.h"
#include "client/View.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/tables/Readable.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
void WeekChest::Show(const WeekTask &chest, int64_t points)
{
	// With 50 points, a chest at 40 is due until it is taken, and one at 60 rests. The button
	// works only while the chest is due, so no other chest can be requested.
	const bool isDue = points >= chest.task_target && !chest.is_got;
	button->interactable = isDue;
	anim->Play(isDue ? "call" : "rest");
	text->text = to_string(chest.task_target);
	light->SetActive(isDue);
	done->SetActive(chest.is_got);
}

void SlotsDailyTask::OnEnable()
{
	SlotsMsgFactory::SlotsDailyTaskGetInfo();
	CallNowAndEvery(&SlotsDailyTask::Tick, 1);
}

void SlotsDailyTask::OnEventUpdateView()
{
	// The time left may have come just now.
	CallNowAndEvery(&SlotsDailyTask::Tick, 1);
	ShowWeek();
	// The cards are built anew on each update; without this the old ones would stay beside them.
	DestroyChildren(content);
	for(int i = 0; i < SlotsMissionModel::TaskCount(); ++i) {
		const DailyTask &task = SlotsMissionModel::missions().dailyTasks[i];
		const bool isClaimed = task.state == DailyTask::CLAIMED;
		// A task whose reward is still being shown keeps its card, which plays the end.
		if(isClaimed && SlotsMissionModel::SeenStateOf(i) == SlotsMissionModel::OVER)
			Asset::LoadPrefab<SlotsDailytaskComplete>(content, "slots_mission", "task_complete")->SetTaskTitle(i + 1);
		else if(task.state == DailyTask::LOCKED)
			Asset::LoadPrefab<SlotsDailytaskUnlock>(content, "slots_mission", "task_unlock")->SetTaskTitle(i + 1);
		else
			Asset::LoadPrefab<SlotsDailyTaskDoing>(content, "slots_mission", "task_cell")->SetTaskInfo(i);
	}
}

void SlotsDailyTask::OnEventReceiveWeekReward() { GameReward::ShowReward(SlotsMissionModel::taskRewards()); }

// The points of a task have flown to the bar.
void SlotsDailyTask::OnRewardFinish()
{
	// Moves the bar with the points the model has now; the answer to the request then rebuilds the
	// whole page.
	ShowWeek();
	SlotsMsgFactory::SlotsDailyTaskGetInfo();
}

void SlotsDailyTask::Tick()
{
	time_left->text = Readable::FormatCountdown(SlotsMissionModel::missions().daily_time_left);
	week_time_left->text = Config::Str("string_daily_dash_left") + " " +
		Readable::FormatCountdown2(int64_t(SlotsMissionModel::missions().week_time_left));
	SlotsTaskSender::RenewMissions();
}

void SlotsDailyTask::ClaimChest(SlotsMissionModel::Chest chest) { SlotsMsgFactory::SlotsMissionCollectWeekTaskReward(chest); }

void SlotsDailyTask::ShowWeek()
{
	constexpr float FILL_SECONDS = 0.6f;
	const int points = SlotsMissionModel::missions().weekPoints;
	// Until the big chest has arrived there is no target to measure the bar against, and ChestTask
	// would be asked for a chest that isn't there.
	if(SlotsMissionModel::ChestCount() < SlotsMissionModel::BIG_CHEST)
		return;
	// The big chest marks the end of the bar: 30 points of 120 fill it to 0.25. A target of 0
	// leaves it empty.
	const int target = SlotsMissionModel::ChestTask(SlotsMissionModel::BIG_CHEST).task_target;
	Tween::Fill(week_slider->node, target ? float(points) / float(target) : 0, FILL_SECONDS);
	week_progress->text = to_string(points) + " / " + to_string(target);
	small_gift->Show(SlotsMissionModel::ChestTask(SlotsMissionModel::SMALL_CHEST), points);
	big_gift->Show(SlotsMissionModel::ChestTask(SlotsMissionModel::BIG_CHEST), points);
}

REFLECT(WeekChest, Component) { FIELDS(text, light, done, button, anim); }

REFLECT(SlotsDailyTask, Component)
{
	FIELDS(time_left, week_time_left, content, week_slider, week_progress, small_gift, big_gift);
	METHODS(OnBtnSmallGift, OnBtnBigGift);
	ON_EVENT("evt_update_daily_task_info", OnEventUpdateView);
	ON_EVENT("evt_receive_week_reward", OnEventReceiveWeekReward);
	ON_EVENT("evt_update_week_progress", OnRewardFinish);
	// Rebuilds the list when a task is complete, so that a card whose end has been shown can give
	// way to the finished one.
	ON_EVENT("evt_task_complete", OnEventUpdateView);
}
}
