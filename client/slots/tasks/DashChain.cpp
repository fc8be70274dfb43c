/*
 * Follows the chain of dash tasks and sums up the finished ones until they are shown. Update takes
 * in the server's progress and returns true only when it has counted a finished task; the rewards
 * paid are added separately by AddPaid.
 */
#include "DashChain.h"

#include "client/tables/Config.h"
#include "engine/core/Format.h"

using namespace std;

namespace NS_SLOTS {
SlotsDailyDashTask SlotsDailyDashTask::Of(const Json &in)
{
	SlotsDailyDashTask task;
	task.mission_target = SlotsDataParser::Get<float>(in, "task_target");
	task.task_progress = SlotsDataParser::Get<float>(in, "task_process");
	task.achievement_points = SlotsDataParser::Int(in, "task_value");
	task.is_end_task = SlotsDataParser::Int(in, "is_end");
	task.task_desc = Translate(SlotsDataParser::String(in, "task_description"));
	task.rewards = ReadRewards(SlotsDataParser::JArrayObj(in, "task_rewards"));
	ReadMember(in, "pays_more", task.pays_more);
	return task;
}

Text FinishedTasks::DoneText(DashTasks which) const
{
	// Several finished tasks are told by their number, even in the super chain; a single one by
	// its index.
	if(count > 1)
		return Texts::Format(Config::Str("string_daily_dash_tasks_done"), {count});
	if(which == DashTasks::SUPER)
		return Config::Str("string_daily_dash_super_done");
	return Texts::Format(Config::Str("string_daily_dash_task_done"), {lastIndex});
}

bool SlotsDailyDashChain::Update(const Json &info)
{
	SlotsDailyDashTask updated = SlotsDailyDashTask::Of(info);
	updated.current_task_index = SlotsDataParser::Int(info, "index");
	// Free games go on with the next task, whose progress waits until the finished task is shown.
	if(HasDoneTaskToShow() && !updated.IsReached())
		return false;

	current = updated;
	hasMoved = true;
	// With any other is_end the task still becomes the current one, but it is not counted as
	// finished.
	const bool isKnownEnd = updated.is_end_task == SlotsDailyDashTask::MORE_FOLLOW || updated.is_end_task == SlotsDailyDashTask::LAST;
	if(!updated.IsReached() || !isKnownEnd)
		return false;
	// Tasks add up: two worth 10 and 15 points give a count of 2 and 25 points, with the index of
	// the later one.
	++finished.count;
	finished.lastIndex = updated.current_task_index;
	finished.points += updated.achievement_points;
	return true;
}

void SlotsDailyDashChain::SetOpenTask(const optional<SlotsDailyDashTask> &open)
{
	current = open;
	// Without an open task there is no next one either, but the finished tasks stay.
	if(!open)
		next.reset();
}

void SlotsDailyDashChain::AddPaid(const Rewards &paid)
{
	// Copies of this chain share the list.
	finished.rewards = finished.rewards.Clone();
	for(const MsgGiftItem &item : paid)
		finished.rewards.Add(item);
}
}
