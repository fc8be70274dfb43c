/*
 * Turns the server's messages into the state of two task chains, a reward track, a pass and a jar,
 * and tells the views by events. Task messages go to a chain, which gathers its finished tasks
 * until the machine takes them with TakeFinished or the player leaves the machine. While finished
 * tasks wait there, news of an unfinished task doesn't replace the current one. Payments are
 * booked as they arrive; what the chain keeps of them is for the later display.
 */
#include "SlotsDailyDashModel.h"

#include "client/core/Cooldown.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/ServerClock.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/player/Where.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/tables/Config.h"
#include "engine/core/Format.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// Whether the player can't work on the task: the server says why in place of its progress.
	bool IsClosed(const Json &task)
	{
		// These two values stand where the progress would be. Any other value, 0 included, counts
		// as an open task.
		constexpr int64_t REWARD_COLLECTED = -2, NOT_YET_OPEN = -3;
		const int64_t progress = SlotsDataParser::Long(task, "task_process");
		return progress == REWARD_COLLECTED || progress == NOT_YET_OPEN;
	}

	Json Info(const Json &result)
	{
		// A message without "info" is an error. An empty "info" passes, and both page parsers then
		// return before they change anything.
		if(!result.Has("info"))
			throw Error("Should never get here.");
		return result.At("info");
	}

	SlotsDailyDashTask ReadTask(const Json &in)
	{
		SlotsDailyDashTask task;
		task.Read(in);
		return task;
	}

	// If several tasks are open, the last one counts.
	optional<SlotsDailyDashTask> FindOpenTask(const Json &tasks)
	{
		optional<SlotsDailyDashTask> open;
		int closed = 0;
		for(const Json &task : tasks.Items()) {
			if(IsClosed(task)) {
				++closed;
				continue;
			}
			open = ReadTask(task);
			// The number comes from the closed tasks before it: with the progress values -2, 5, -3
			// the second task is open, closed is 1 and the index becomes 2. The -3 after it no
			// longer matters.
			open->current_task_index = closed + 1;
		}
		return open;
	}
}

// Leaves current_task_index alone: FindOpenTask counts it and Update takes it from "index". Tasks
// read in other ways keep 0.
void SlotsDailyDashTask::Read(const Json &in)
{
	mission_target = SlotsDataParser::Get<float>(in, "task_target");
	task_progress = SlotsDataParser::Get<float>(in, "task_process");
	achievement_points = SlotsDataParser::Int(in, "task_value");
	is_end_task = SlotsDataParser::Int(in, "is_end");
	task_desc = SlotsDailyDashModel::TransTaskDesc(SlotsDataParser::String(in, "task_description"));
	rewards = ReadRewards(SlotsDataParser::JArrayObj(in, "task_rewards"));
	READ(in, pays_more);
}

Text FinishedTasks::DoneText(DashTasks which) const
{
	// The count is asked first, so several super tasks also give their number, such as 3 for three
	// tasks. A single daily task is named by its place in the chain instead.
	if(count > 1)
		return Texts::Format(Config::Str("string_daily_dash_tasks_done"), {count});
	if(which == DashTasks::SUPER)
		return Config::Str("string_daily_dash_super_done");
	return Texts::Format(Config::Str("string_daily_dash_task_done"), {lastIndex});
}

// Takes over the task's new state and, once the target is reached, adds the task to the finished
// ones. Two tasks finished in a row leave a count of 2, the index of the second and the points of
// both.
void SlotsDailyDashChain::Update(const Json &result)
{
	const Json info = SlotsDataParser::GetRequired<Json>(result, "info");
	SlotsDailyDashTask updated = ReadTask(info);
	updated.current_task_index = SlotsDataParser::Int(info, "index");
	// Free games go on with the next task, whose progress waits until the finished task is shown.
	if(HasDoneTaskToShow() && !updated.IsReached())
		return;

	current = updated;
	hasMoved = true;
	// With another value of is_end_task the bar still moves, but the task isn't counted as
	// finished, so it doesn't hold back later updates.
	const bool isKnownEnd = updated.is_end_task == SlotsDailyDashTask::MORE_FOLLOW || updated.is_end_task == SlotsDailyDashTask::LAST;
	if(!updated.IsReached() || !isKnownEnd)
		return;
	++finished.count;
	finished.lastIndex = updated.current_task_index;
	finished.points += updated.achievement_points;
	// Must come after the count has gone up. When the last task is reached, IsOver is true until a
	// finished task is counted, and with the other chain over too, nothing would be queued.
	SlotsDailyDashModel::AddCompleteAnimToSlotsActions();
}

void SlotsDailyDashChain::SetNextTask(const Json &result) { next = ReadTask(Info(result)); }

void SlotsDailyDashChain::SetOpenTask(const optional<SlotsDailyDashTask> &open)
{
	current = open;
	// While a task is open, the announced next one stays. Without an open task it would be
	// outdated, and NextText gives an empty text.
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

void SlotsDailyDashModel::BookTaskReward(SlotsDailyDashChain &chain, const Json &result)
{
	const Rewards paid = ReadAndBookRewards(JArrayObj(result, "task_rewards"));
	chain.AddPaid(paid);
	EventCenter::Trigger("evt_daily_dash_task_paid", {Wrap(paid)});
}

FinishedTasks SlotsDailyDashModel::TakeFinished(DashTasks which)
{
	// The copy has to be made before MarkShown empties the list. MarkShown also clears hasMoved,
	// so a caller that needs TakeMovement for this chain must ask for it first.
	const FinishedTasks taken = ChainOf(which).finished;
	ChainOf(which).MarkShown();
	return taken;
}

void SlotsDailyDashModel::ParseSlotsDailyDashMissionUIInfo(const Json &result)
{
	const Json info = Info(result);
	if(info.IsEmpty())
		return;

	const Json tasks = GetRequired<Json>(info, "daily_task_info");
	const Json superTask = GetRequired<Json>(info, "super_task_info");
	// One without the other: nothing is open.
	const bool areListed = !tasks.IsEmpty() && !superTask.IsEmpty();
	// If either list is empty, both results are none, and SetOpenTask then makes both chains count
	// as done unless a finished task still waits.
	const optional<SlotsDailyDashTask> openTask = areListed ? FindOpenTask(tasks) : nullopt;
	const optional<SlotsDailyDashTask> openSuperTask = areListed && !IsClosed(superTask) ? optional(ReadTask(superTask)) : nullopt;
	// Track and pass are filled as copies and stored further down, so an error thrown while
	// reading them leaves the stored ones unchanged.
	DashTrack newTrack = track();
	DashPass newPass = pass();
	newPass.Read(info);
	if(const Json *dash = JsonObj(info, "dash_point")) {
		newPass.isBuyPass = Int(*dash, "pass_state") == 1;
		newTrack.ReadPoints(*dash);
	}

	track = std::move(newTrack);
	pass = newPass;
	// Follows the assignment of track, because newTrack began as a copy of the old one and could
	// bring the old end time back.
	SetTrackEnd(Long(info, "end_time"));
	super.leftTime = TimeLeft(Long(info, "super_ttl"));
	daily.leftTime = TimeLeft(Long(info, "daily_ttl"));

	// An empty list says nothing about the length of the chain, so the former count stays.
	if(!tasks.IsEmpty())
		daily.total_task_count = tasks.Size();
	// A finished task stays until the machine has shown it.
	if(!daily.HasDoneTaskToShow())
		daily.SetOpenTask(openTask);
	// The chains are held back separately: a finished daily task doesn't keep the super chain from
	// getting its new task.
	if(!super.HasDoneTaskToShow())
		super.SetOpenTask(openSuperTask);
	EventCenter::Trigger("evt_daily_task_system_get_task_info");
}

void SlotsDailyDashModel::ParseSlotsDailyDashRewardsUIInfo(const Json &result)
{
	const Json info = Info(result);
	if(info.IsEmpty())
		return;

	DashTrack newTrack = track();
	DashPass newPass = pass();
	DashJar newJar = jar();
	newTrack.Read(info);
	newPass.Read(info);
	newJar.Read(info);
	// Without "end_time" the old end is kept, so SetTrackEnd sees no change and a claimed jar
	// stays claimed.
	const int64_t endTime = Long(info, "end_time", track.endTime);
	track = std::move(newTrack);
	pass = newPass;
	jar = newJar;
	// Follows the storing of newJar, which would otherwise overwrite the reset of
	// hasClaimFortunejar that a changed end time brings.
	SetTrackEnd(endTime);
	EventCenter::Trigger("evt_daily_task_system_get_pass_info");
}

void SlotsDailyDashModel::DoSlotsDailyDashBuyPassSuccess(const Json &result)
{
	// Set before the event, so that listeners already find the pass bought when they redraw.
	pass.isBuyPass = true;
	EventCenter::Trigger("evt_daily_task_system_buy_pass", {Wrap(ReadAndBookRewards(JArrayObj(result, "reward")))});
}

void SlotsDailyDashModel::GetRewardsUIPointsReward(const Json &result)
{
	// The ball is left out of gains, so it is neither booked nor part of the event's rewards.
	// However many balls there are, one request for the pinball state follows.
	Rewards gains;
	bool hasBall = false;
	for(const MsgGiftItem &reward : ReadRewards(JArrayObj(result, "rewards"))) {
		// Not a gain for the balance: the pinball game shows the ball.
		if(reward._id == ItemId::GANGZHU)
			hasBall = true;
		else
			gains.Add(reward);
	}

	if(hasBall)
		NetSenderBallInfo();
	Raise(DashRewardTaken{
		.points = Get<float>(result, "reward_score"),
		.itemType = Get<DashRewardTaken::ItemType>(result, "purchase_type"),
		.paid = New<WrappedValue<Rewards>>(BookRewards(gains)),
	});
}

void SlotsDailyDashModel::GetFortunejarReward(const Json &result)
{
	jar.hasClaimFortunejar = true;
	EventCenter::Trigger("evt_daily_task_system_get_safe_box_reward", {Wrap(ReadAndBookRewards(JArrayObj(result, "rewards")))});
}

void SlotsDailyDashModel::AddCompleteAnimToSlotsActions()
{
	// A chain whose last task is finished but not yet shown isn't over, so its end can still be
	// queued.
	const bool hasMore = !daily.IsOver() || !super.IsOver();
	if(SlotsLevelModel::Inst().IsDailyDashOpen() && hasMore)
		SlotsActionMgr::Inst().addOneAction("evt_daily_task_update_anim_start", {}, SlotsActionMgr::DAILY_TASKS);
}

void SlotsDailyDashModel::OnExitFromSlotsGameScene()
{
	// This drops the display only; what the tasks have paid was booked when it arrived.
	daily.MarkShown();
	super.MarkShown();
}

void SlotsDailyDashModel::NetSenderBallInfo() { NetSender::RequestPinball(); }

void SlotsDailyDashModel::RequestInfo()
{
	SlotsMsgFactory::RequestSlotsDailyTaskSysTaskInfo();
	SlotsMsgFactory::RequestSlotsDailyTaskSysPassInfo();
}

void SlotsDailyDashModel::RequestWhenOver()
{
	constexpr double RETRY_SECONDS = 10;
	// Static, so all views that call this share one cooldown and several countdowns on screen
	// don't multiply the requests.
	static Cooldown renewal;
	// An end time of 0 means that no track is known yet, and then nothing is requested, even with
	// both countdowns at zero.
	const bool isOver = track.endTime && (!SecondsLeft() || !daily.leftTime || !super.leftTime);
	if(isOver && renewal.Begin(RETRY_SECONDS))
		RequestInfo();
}

int64_t SlotsDailyDashModel::SecondsLeft() { return max(track.endTime - ServerClock::NowSeconds(), int64_t(0)); }

int32_t SlotsDailyDashModel::collectNum()
{
	// Steps of the pass's row count only with the pass. With 5 free and 3 paid steps reached and 4
	// free rewards collected, 4 are left with the pass and 1 without it.
	const int32_t reached = track.ReachedFree() + (pass.isBuyPass ? track.ReachedPaid() : 0);
	return reached - int32_t(track.paysPassRewards.collected.size() + track.freePassRewards.collected.size());
}

int64_t SlotsDailyDashModel::JarChips()
{
	// Points beyond the end of the track fill the jar. With a score of 1200, an end at 1000, 5000
	// chips to start with and 10 a point, it holds 5000 + 200 * 10 = 7000, or the maximum if that
	// is less. Below the end, the surplus is 0 and not negative.
	const int64_t surplusPoints = max(int64_t(track.currentScore - track.maxMissionPoints), int64_t(0));
	return min<int64_t>(jar.safeBoxOriginChip + surplusPoints * jar.perSafeBoxScoreChip, jar.maxSafeBoxChip);
}

void SlotsDailyDashModel::SetTrackEnd(int64_t endTime)
{
	// Both pages send the end time again and again, so the claim is forgotten only when the time
	// differs.
	if(track.endTime != endTime)
		jar.hasClaimFortunejar = false;
	track.endTime = endTime;
}

// Makes a handler that passes on the "result" object. A message without one changes nothing and
// raises no event.
#define PASS_ON(key, method) \
	HANDLE(key, const Json &msg) \
	{ \
		if(const Json *result = SlotsDataParser::JsonObj(msg, "result")) \
			SlotsDailyDashModel::method(*result); \
	}
PASS_ON("hall_daily_task_system_update", UpdateDailyTask)
PASS_ON("hall_daily_task_system_super_update", UpdateSuperTask)
PASS_ON("hall_new_daily_task_system", UpdateNewDailyTask)
PASS_ON("hall_new_super_task_system", UpdateNewSuperTask)
PASS_ON("hall_daily_task_system_reward", GetDailyTaskReward)
PASS_ON("hall_daily_task_system_super_reward", GetSuperTaskReward)
PASS_ON("hall_daily_task_system_get_task_info", ParseSlotsDailyDashMissionUIInfo)
PASS_ON("hall_daily_task_system_get_pass_info", ParseSlotsDailyDashRewardsUIInfo)
#undef PASS_ON

HANDLE("hall_daily_task_system_buy_pass", const Json &msg)
{
	// The codes are numbered anew for each request: -2 means already bought here, but an exception
	// for a reward of the track. Hence the separate tables.
	static const map<int, const char *> REFUSALS{
		{-4, "string_fail_exception"},
		{-3, "string_fail_dianquannotenough"},
		{-2, "string_fail_buyed"},
		{-1, "string_fail_notopen"},
	};
	if(!SlotsMsgCenter::ReportRefusal(msg, REFUSALS))
		SlotsDailyDashModel::DoSlotsDailyDashBuyPassSuccess(msg.At("result"));
}

HANDLE("hall_daily_task_system_get_pass_reward", const Json &msg)
{
	static const map<int, const char *> REFUSALS{
		{-4, "string_fail_notconform"},
		{-3, "string_fail_received"},
		{-2, "string_fail_exception"},
		{-1, "string_fail_notopen"},
	};
	if(!SlotsMsgCenter::ReportRefusal(msg, REFUSALS))
		SlotsDailyDashModel::GetRewardsUIPointsReward(msg.At("result"));
}

HANDLE("hall_daily_task_system_get_safe_box_reward", const Json &msg)
{
	static const map<int, const char *> REFUSALS{
		{-5, "string_fail_notbuypass"},
		{-4, "string_fail_notconform"},
		{-3, "string_fail_received"},
		{-2, "string_fail_nottotime"},
		{-1, "string_fail_notopen"},
	};
	if(!SlotsMsgCenter::ReportRefusal(msg, REFUSALS))
		SlotsDailyDashModel::GetFortunejarReward(msg.At("result"));
}

LISTEN("evt_slots_result_queued", Args) { SlotsDailyDashModel::AddCompleteAnimToSlotsActions(); }

LISTEN("evt_enter_scene", Args args)
{
	// Entering a machine keeps what is still to be shown; any other place discards it.
	if(Where::PlaceOf(args.At(0).ToText()) != Place::MACHINE)
		SlotsDailyDashModel::OnExitFromSlotsGameScene();
}

REFLECT(SlotsDailyDashModel, Shared)
{
	STATICS(currentDailyTask, curDailyTaskComplete, curSuperTaskComplete, currentSuperTask, nextDailyTask, nextSuperTask, collectNum,
		TransTaskDesc);
	// These fields lie inside the track, the pass and the jar, so they are registered one by one.
	// Scripts know them by the text given here, which must stay when a field is renamed.
	AddStatic("endTime", &Writable(SlotsDailyDashModel::track).endTime);
	AddStatic("currentScore", &Writable(SlotsDailyDashModel::track).currentScore);
	AddStatic("maxMissionPoints", &Writable(SlotsDailyDashModel::track).maxMissionPoints);
	AddStatic("isBuyPass", &Writable(SlotsDailyDashModel::pass).isBuyPass);
	AddStatic("buyPassNeedConch", &Writable(SlotsDailyDashModel::pass).buyPassNeedConch);
	AddStatic("maxSafeBoxChip", &Writable(SlotsDailyDashModel::jar).maxSafeBoxChip);
	AddStatic("hasClaimFortunejar", &Writable(SlotsDailyDashModel::jar).hasClaimFortunejar);
	// For the checks in sandbox/messages.
	AddStatic("StepCount", +[] { return SlotsDailyDashModel::track().paysPassRewards.steps.size(); });
	AddStatic("NextStepPoints", +[] { return SlotsDailyDashModel::track().missionShowNextItem.points; });
}
}
