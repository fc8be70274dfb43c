/*
 * Turns the server's answers about the dash into the player's state and raises events with which
 * the windows redraw. The daily and the super tasks are two chains that share their code; the
 * track, the pass and the jar stand beside them. Payments are booked as soon as they are read,
 * while the movement of the tasks waits in the chains until the machine takes it. That display is
 * queued as a slots action, after a result or after a change in a chain. A change of the track has
 * to go through SetTrack, which ties the jar to it.
 */
#include "SlotsDailyDashModel.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Listen.h"
#include "client/core/RewardState.h"
#include "client/core/ServerClock.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/CommonSender.h"
#include "client/player/Where.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// Whether the player can't work on the task: the server says why in place of its progress.
	bool IsClosed(const Json &task)
	{
		const int64_t progress = SlotsDataParser::Long(task, "task_process");
		return progress == TaskCode::CLAIMED || progress == TaskCode::LOCKED;
	}

	Json Info(const Json &result)
	{
		// A missing "info" is an error, but an empty one is not: both parsers for the pages return
		// on it and leave the state as it was.
		if(!result.Has("info"))
			throw Error("Should never get here.");
		return result.At("info");
	}

	// If several tasks are open, the last one counts.
	optional<SlotsDailyDashTask> FindOpenTask(const Json &tasks)
	{
		optional<SlotsDailyDashTask> open;
		// Counts the closed tasks before the open one to number it from 1. With claimed, claimed,
		// open, locked, two are closed by then, so the open one is task 3; the locked one after it
		// changes nothing.
		int closed = 0;
		for(const Json &task : tasks.Items()) {
			if(IsClosed(task)) {
				++closed;
				continue;
			}
			open = SlotsDailyDashTask::Of(task);
			open->current_task_index = closed + 1;
		}
		return open;
	}
}

void SlotsDailyDashModel::UpdateNewDailyTask(const Json &result) { daily.next = SlotsDailyDashTask::Of(Info(result)); }
void SlotsDailyDashModel::UpdateNewSuperTask(const Json &result) { super.next = SlotsDailyDashTask::Of(Info(result)); }

void SlotsDailyDashModel::ParseSlotsDailyDashMissionUIInfo(const Json &result)
{
	const Json info = Info(result);
	if(info.IsEmpty())
		return;

	const Json tasks = GetRequired<Json>(info, "daily_task_info");
	const Json superTask = GetRequired<Json>(info, "super_task_info");
	// One without the other: nothing is open.
	const bool areListed = !tasks.IsEmpty() && !superTask.IsEmpty();
	const optional<SlotsDailyDashTask> openTask = areListed ? FindOpenTask(tasks) : nullopt;
	const optional<SlotsDailyDashTask> openSuperTask = areListed && !IsClosed(superTask)
		? optional(SlotsDailyDashTask::Of(superTask))
		: nullopt;
	// Works on copies, so that an exception while reading leaves the model untouched. The first
	// change to it is SetTrack.
	DashTrack newTrack = track();
	DashPass newPass = pass();
	newPass.Read(info);
	// Without "dash_point" the track keeps the points it had.
	if(const Json *dash = JsonObj(info, "dash_point")) {
		newPass.isOwned = Int(*dash, "pass_state") == 1;
		newTrack.ReadPoints(*dash);
	}

	newTrack.endTime = Moment(Long(info, "end_time"));
	SetTrack(std::move(newTrack));
	pass = newPass;
	super.leftTime = TimeLeft(Long(info, "super_ttl"));
	daily.leftTime = TimeLeft(Long(info, "daily_ttl"));

	// An empty list says nothing about the day's tasks, so the last known count stays.
	if(!tasks.IsEmpty())
		daily.total_task_count = tasks.Size();
	// A finished task stays until the machine has shown it.
	if(!daily.HasDoneTaskToShow())
		daily.SetOpenTask(openTask);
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
	// The jar has to be stored before SetTrack, which may clear isClaimed for a new track. Stored
	// afterwards, the copy would overwrite that.
	pass = newPass;
	jar = newJar;
	SetTrack(std::move(newTrack));
	EventCenter::Trigger("evt_daily_task_system_get_pass_info");
}

void SlotsDailyDashModel::DoSlotsDailyDashBuyPassSuccess(const Json &result)
{
	// Set before the event, since listeners such as the main window read it to choose between the
	// button and the owned mark.
	pass.isOwned = true;
	EventCenter::Trigger("evt_daily_task_system_buy_pass", {Wrap(ReadAndBookRewards(JArrayObj(result, "reward")))});
}

void SlotsDailyDashModel::GetRewardsUIPointsReward(const Json &result)
{
	// Splits the answer: the ball leads to a request for the pinball game, and the rest is booked
	// and passed on as the payment.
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
	// The points and the row together name the step, so the item on screen can find itself. The
	// claimed lists of the track are not changed here; they come with the next answer.
	Raise(DashRewardClaimed{
		.points = Get<float>(result, "reward_score"),
		.itemType = Get<DashRewardClaimed::ItemType>(result, "purchase_type"),
		.paid = New<WrappedValue<Rewards>>(BookRewards(gains)),
	});
}

void SlotsDailyDashModel::GetFortunejarReward(const Json &result)
{
	jar.isClaimed = true;
	EventCenter::Trigger("evt_daily_task_system_get_safe_box_reward", {Wrap(ReadAndBookRewards(JArrayObj(result, "rewards")))});
}

void SlotsDailyDashModel::AddCompleteAnimToSlotsActions()
{
	// One unfinished chain is enough to queue the display; once both are over, nothing is queued.
	const bool hasMore = !daily.IsOver() || !super.IsOver();
	if(SlotsLevelModel::Inst().IsDailyDashOpen() && hasMore)
		SlotsActionMgr::Inst().addOneAction("evt_daily_task_update_anim_start", {}, SlotsActionMgr::DAILY_TASKS);
}

FinishedTasks SlotsDailyDashModel::TakeFinished(DashTasks which)
{
	// A copy, taken before MarkShown changes the chain, so the caller still gets what was
	// finished.
	const FinishedTasks finished = MutableChain(which).finished;
	MutableChain(which).MarkShown();
	return finished;
}

void SlotsDailyDashModel::OnExitFromSlotsGameScene()
{
	daily.MarkShown();
	super.MarkShown();
}

void SlotsDailyDashModel::NetSenderBallInfo() { NetSender::RequestProPinball(); }

// Cut off at 0, so callers can test it like a flag: 0 means that the track has ended.
int64_t SlotsDailyDashModel::SecondsLeft() { return max(track.endTime - ServerClock::NowSeconds(), int64_t(0)); }

int SlotsDailyDashModel::collectNum()
{
	// Paid steps count only with the pass. With 4 free and 5 paid steps reached and 5 rewards
	// claimed, 4 are left; without the pass, 4 free steps and 1 claim leave 3. The sizes are cast
	// to int to keep the subtraction signed.
	const int reached = track.ReachedFree() + (pass.isOwned ? track.ReachedPaid() : 0);
	return reached - int(track.paysPassRewards.claimed.size() + track.freePassRewards.claimed.size());
}

int64_t SlotsDailyDashModel::JarCoins()
{
	// Points beyond the last step fill the jar, whole points only. With the last step at 1000,
	// 1050.5 points, 10000 coins at the start and 20 per point, it holds 10000 + 50 * 20 = 11000,
	// unless the maximum is lower. Up to the last step it holds the starting coins.
	const int64_t surplusPoints = max(int64_t(track.points - track.lastStepPoints), int64_t(0));
	return min<int64_t>(jar.safeBoxOriginChip + surplusPoints * jar.perSafeBoxScoreChip, jar.maxSafeBoxChip);
}

void SlotsDailyDashModel::UpdateChain(SlotsDailyDashChain &chain, const Json &result)
{
	if(chain.Update(Info(result)))
		AddCompleteAnimToSlotsActions();
}

void SlotsDailyDashModel::BookTaskReward(SlotsDailyDashChain &chain, const Json &result)
{
	const Rewards paid = ReadAndBookRewards(JArrayObj(result, "task_rewards"));
	// The balance is booked already; the chain keeps the payment for the later display.
	chain.AddPaid(paid);
	EventCenter::Trigger("evt_daily_dash_task_paid", {Wrap(paid)});
}

void SlotsDailyDashModel::SetTrack(DashTrack next)
{
	// The end time identifies a track. It has to be compared before the new track replaces the old
	// one.
	if(next.endTime != track.endTime)
		jar.isClaimed = false;
	track = std::move(next);
}

LISTEN("evt_slots_result_queued") { SlotsDailyDashModel::AddCompleteAnimToSlotsActions(); }

LISTEN("evt_enter_scene", const Text &scene)
{
	// Going from one machine to another keeps the changes that are still to be shown; entering any
	// other place drops them.
	if(Where::PlaceOf(scene) != Place::MACHINE)
		SlotsDailyDashModel::OnExitFromSlotsGameScene();
}

REFLECT(SlotsDailyDashModel, Shared)
{
	STATICS(currentDailyTask, currentSuperTask, nextDailyTask, nextSuperTask, TransTaskDesc);
	STATIC_VALUES(curDailyTaskComplete, curSuperTaskComplete, collectNum);
	STATICS_OF(track, endTime);
	STATIC_AS(currentScore, track, points);
	STATIC_AS(maxMissionPoints, track, lastStepPoints);
	STATIC_AS(isBuyPass, pass, isOwned);
	STATIC_AS(buyPassNeedConch, pass, price);
	STATICS_OF(jar, maxSafeBoxChip);
	STATIC_AS(hasClaimFortunejar, jar, isClaimed);
	// For the checks in sandbox/messages.
	AddStatic("StepCount", +[] { return SlotsDailyDashModel::track().paysPassRewards.steps.size(); });
	AddStatic("NextStepPoints", +[] { return SlotsDailyDashModel::track().missionShowNextItem.points; });
}
}
