/*
 * Fills the cards of the day's tasks and takes the running one through its payment. The collect
 * button sends the request, the event of the paid reward shows what was won, and the event that
 * ends the reward display sends the points to the bar of the week. The `payment` field keeps these
 * steps in order, and the seen states in SlotsMissionModel decide which animation plays when a
 * card is filled again.
 */
#include "SlotsDailyTaskCards.h"

#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/tables/Items.h"
#include "engine/anim/Tween.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	Text TaskName(int number) { return Texts::Format(Config::Str("string_mission_number"), {number}); }
}

void TaskTitle::SetTaskTitle(int number) { task_title->text = TaskName(number); }

void SlotsDailyTaskDoing::SetTaskInfo(int index)
{
	// `at` throws when the index is out of range. Places count from 0 but titles from 1, so index
	// 0 is titled as number 1.
	const DailyTask &task = SlotsMissionModel::missions().dailyTasks.at(index);
	taskIndex = index;
	task_title->text = TaskName(index + 1);
	const bool isReady = task.state == DailyTask::READY;
	collect->node->SetActive(isReady);

	// A claimed task returns before any progress is read, because the shared taskProgress belongs
	// to the running task.
	if(task.state == DailyTask::CLAIMED) {
		constexpr float COMPLETE_SECONDS = 1;
		task_point_go->SetActive(false);
		anim->Play("task_cell_complete");
		return CallIn(&SlotsDailyTaskDoing::OnTaskComplete, COMPLETE_SECONDS);
	}

	const DailyProgress &progress = SlotsMissionModel::taskProgress();
	Text sentence = Texts::Format(Config::Str(task.task_description), {Numbers::Format(progress.task_target)});
	ShowTask(Texts::Replace(sentence, "|", "\n"), progress.task_process, progress.task_target);

	int64_t gain = 0;
	// Only coins are added up: 500 coins and some other item give a gain of 500.
	for(const Reward &reward : task.task_rewards)
		gain += Config::GetMoneyId(reward.name) == CurrencyId::COINS ? reward.count : 0;
	ShowGain(gain, task.task_value);

	if(isReady)
		return anim->Play("task_cell_claimable");
	// This must be read before MarkSeen stores DOING, or the unlock animation would never play.
	const bool isNew = SlotsMissionModel::SeenStateOf(taskIndex) <= SlotsMissionModel::OPENED;
	SlotsMissionModel::MarkSeen(taskIndex, SlotsMissionModel::DOING);
	anim->Play(isNew ? "task_cell_unlock" : "task_cell_doing");
}

void SlotsDailyTaskDoing::OnBtnCollect()
{
	payment = Payment::REQUESTED;
	SlotsMsgFactory::SlotsMissionCollectDailyTaskReward();
}

void SlotsDailyTaskDoing::OnEventReceiveReward()
{
	if(payment != Payment::REQUESTED)
		return;
	payment = Payment::SHOWN;
	// UpdateSeenStates leaves a claimed task alone while it is CLAIMING. OnTaskComplete makes it
	// OVER later.
	SlotsMissionModel::MarkSeen(taskIndex, SlotsMissionModel::CLAIMING);
	collect->node->SetActive(false);
	GameReward::ShowReward(SlotsMissionModel::taskRewards());
}

void SlotsDailyTaskDoing::OnRewardFinish()
{
	constexpr float FLIGHT_SECONDS = 0.8f;
	// The event may end a reward display that this card did not start, so only a card in SHOWN
	// goes on.
	if(payment != Payment::SHOWN)
		return;
	payment = Payment::NONE;

	Ref<Node> goal = FindByName("icon_mission_points");
	// Without a goal there is no flight, but the week's progress is still updated.
	if(!goal)
		return OnPointsArrived();

	Ref<Node> parent = task_point_go->Parent();
	const Vec3 distance = parent->ToLocal(goal->WorldPos()) - parent->ToLocal(task_point_go->WorldPos());
	Tween::MoveBy(task_point_go, distance, FLIGHT_SECONDS)
		->Ease(EaseType::SineInOut)
		->OnDone({this, &SlotsDailyTaskDoing::OnPointsArrived});
}

void SlotsDailyTaskDoing::OnTaskComplete()
{
	SlotsMissionModel::MarkSeen(taskIndex, SlotsMissionModel::OVER);
	EventCenter::Trigger("evt_task_complete");
}

void SlotsDailyTaskDoing::OnPointsArrived()
{
	task_point_go->SetActive(false);
	EventCenter::Trigger("evt_update_week_progress");
}

REFLECT(TaskTitle, Component) { FIELDS(task_title); }
REFLECT(SlotsDailytaskUnlock, TaskTitle) {}
REFLECT(SlotsDailytaskComplete, TaskTitle) {}

REFLECT(SlotsDailyTaskDoing, TaskCard)
{
	FIELDS(task_title, task_point_go, collect, anim);
	METHODS(OnBtnCollect);
	ON_EVENT("evt_receive_daily_task_reward", OnEventReceiveReward);
	ON_EVENT("lottery_reward_ani_finish", OnRewardFinish);
}
}
