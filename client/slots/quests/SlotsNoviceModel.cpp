/*
 * Follows a new player through the guide and its tasks. The guide's progress decides whether the
 * hand is shown, and task updates and reward answers move the current task on. These two may
 * arrive in either order, so the task before the current one is remembered until its reward can be
 * booked.
 */
#include "SlotsNoviceModel.h"

#include "client/messages/paid/PaidRewards.h"
#include "client/player/Where.h"
#include "client/tables/Config.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	constexpr const char *NoviceTasksTable[] = {
		"string_kaipao5ci",
		"string_suanzhuan3ci",
		"string_tishengzhi5ji",
		"string_tishengzhi10ji",
		"string_tishengzhi15ji",
		"string_tishengzhi20ji",
	};
}

void NoviceTask::Read(const Json &in)
{
	READ(in, task_id, task_process, task_target, is_end);
	if(Json rewards = SlotsDataParser::JArrayObj(in, "task_rewards"); rewards.Size()) {
		task_reward = SlotsDataParser::String(rewards.At(0), "name");
		reward_count = SlotsDataParser::Long(rewards.At(0), "count");
	}
}

// At the fish tables the first task is to shoot, not to spin.
Text NoviceTask::KeyOf(int task)
{
	// Task 1 takes row 0 outside the slots and row 1 in them; the other tasks take the row of
	// their own number. Task 6 is past the table and gives an empty key, as does a negative
	// number, which becomes huge as size_t.
	constexpr int SHOOTING_ROW = 0;
	const size_t row = size_t(task == 1 && !Where::IsInSlotsGame() ? SHOOTING_ROW : task);
	return row < size(NoviceTasksTable) ? NoviceTasksTable[row] : "";
}

Text NoviceTask::task_name() const { return Config::Str(KeyOf(task_id)); }

void SlotsNoviceModel::ParseSlotsNoviceInfo(const Json &slotNewUserInfo)
{
	const Json *guide = JsonObj(slotNewUserInfo, "guide");
	SetProgress(guide ? Progress(Int(*guide, "states")) : OVER);
	if(const Json *task = JsonObj(slotNewUserInfo, "task"))
		ParseNoviceTaskUpdateInfo(*task);
}

void SlotsNoviceModel::ParseNoviceTaskUpdateInfo(const Json &task)
{
	NoviceTask newTask;
	newTask.Read(task);
	// Must come before the overwrite below. Only a change of id moves a task here, not mere
	// progress.
	if(cur_novice_task && cur_novice_task->task_id != newTask.task_id)
		earlierTask = cur_novice_task();
	cur_novice_task = newTask;
	EventCenter::Trigger("slot_new_user_task_update");
}

void SlotsNoviceModel::ParseNoviceNextTaskInfo(const Json &next)
{
	if(!cur_novice_task)
		return;

	NoviceTask nextTask;
	nextTask.Read(next);
	// The progress of the next task may be told before this answer.
	const bool isNextKnown = earlierTask && !nextTask.is_end && cur_novice_task->task_id == nextTask.task_id;
	// If task 3 was announced before the answer for task 2, the paid one is earlierTask, and the
	// current task keeps its newer progress. Otherwise the current task is the paid one, copied
	// here before it is replaced.
	const NoviceTask done = isNextKnown ? *earlierTask : *cur_novice_task();
	const NoviceTaskPaid paid{.taskId = done.task_id, .coins = done.reward_count, .is_end = nextTask.is_end};

	paidRewards = ReadAndBookRewards({{done.task_reward, done.reward_count}});
	if(!isNextKnown)
		cur_novice_task = paid.WasLast() ? nullopt : optional(nextTask);
	if(paid.WasLast())
		SetProgress(OVER);
	// Raised last, so that listeners find the rewards, the next task and the guide's progress up
	// to date.
	Raise(paid);
}

void SlotsNoviceModel::FinishGuideStep(int step)
{
	if(step == CHOSE_FISH || step == CHOSE_SLOTS)
		SetProgress(TO_SPIN);
	else if(step == FIRST_SPIN)
		SetProgress(HAS_SPUN);
}

void SlotsNoviceModel::SetProgress(Progress next)
{
	guide_states = next;
	// The hand follows from the progress, but DoAfterFirstSpin may hide it earlier, before the
	// server has counted the spin.
	show_hand = next == TO_CHOOSE || next == TO_SPIN;
}

REFLECT(SlotsNoviceModel, Shared)
{
	// For the checks in sandbox/messages.
	AddStatic("State", +[] { return SlotsNoviceModel::Progress(SlotsNoviceModel::Inst().guide_states()); });
	AddStatic("Task", +[] { return SlotsNoviceModel::Inst().cur_novice_task().value_or(NoviceTask()).task_id; });
}
}
