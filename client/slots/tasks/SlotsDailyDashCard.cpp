/*
 * Shows the open task of one chain, its steps and the time left, and draws all of it anew when
 * task data arrives. A flag selects the chain, so the same class serves the day's tasks and the
 * super tasks. Cards tell each other of taps by an event that carries this flag, which keeps one
 * explanation open among them.
 */
#include "SlotsDailyDashCard.h"

#include "client/View.h"
#include "client/tables/Readable.h"
#include "engine/core/Maths.h"

namespace NS_SLOTS {
void SlotsDailyDashCard::OnBtnIcon(int reward)
{
	EventCenter::Trigger("evt_daily_hide_mission_reward_desc", {isSuper});
	if(reward == COINS)
		reward_desc->ShowOrHideTips(coins->node, Config::Str("string_dash_coins_desc"));
	else
		reward_desc->ShowOrHideTips(task_point->node, Config::Str("string_dash_points_desc"));
}

void SlotsDailyDashCard::OnEvtHideDailyAndSuperDesc(Args args)
{
	// The card that was tapped ignores its own event, since ShowOrHideTips still has to see
	// whether its text is open. An event without arguments closes the text on every card.
	const bool isOwn = args.Size() && args.At(0).As<bool>() == isSuper;
	if(!isOwn)
		reward_desc->Hide();
}

void SlotsDailyDashCard::CountDown() { countdown->text = Readable::RemainingTime(Chain().leftTime); }

void SlotsDailyDashCard::ShowCurrentTask()
{
	const SlotsDailyDashChain &chain = Chain();
	// The last task stays on the card until the machine has shown that it is done.
	const bool isOver = chain.IsOver();

	taskPart->SetActive(!isOver);
	donePart->SetActive(isOver);
	lockPart->SetActive(isSuper && !isOver && !SlotsDailyDashModel::daily().IsDone());

	// Tasks count from 1, nodes from 0. For task 2 this is 1: node 0 is done and node 1 is the
	// current one. When all is over it equals the total, so each visible node is done and none is
	// current.
	const int currentStep = isOver ? chain.total_task_count : chain.current->current_task_index - 1;
	for(int i = 0; i < steps.Size(); ++i) {
		steps.At(i)->SetActive(i < chain.total_task_count);
		steps.At(i)->Find("done")->SetActive(i < currentStep);
		steps.At(i)->Find("now")->SetActive(i == currentStep);
	}

	CallNowAndEvery(&SlotsDailyDashCard::CountDown, 1);
	if(isOver)
		return;

	const SlotsDailyDashTask &task = *chain.current;
	ShowTask(task.task_desc, ToInt64(task.task_progress), ToInt64(task.mission_target));
	ShowGain(CoinsOf(task.rewards), task.achievement_points, task.pays_more ? AT_LEAST : EXACTLY);
}

REFLECT(SlotsDailyDashCard, TaskCard)
{
	FIELDS(isSuper, taskPart, donePart, lockPart, countdown, steps, reward_desc);
	METHODS(OnBtnIcon);
	ON_EVENT("evt_daily_hide_mission_reward_desc", OnEvtHideDailyAndSuperDesc);
	ON_EVENT("evt_daily_task_system_get_task_info", ShowCurrentTask);
}
}
