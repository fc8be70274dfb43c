// The server's answers about the tasks at the machines: the daily dash, the missions, and the pigs of the week.
#include "SlotsDailyDashModel.h"
#include "SlotsMissionModel.h"
#include "client/net/NetCenter.h"
#include "client/slots/framework/SlotsActionMgr.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/slots/messages/SlotsMsgFactory.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// Null unless the server says that it has paid.
	const Json *PaidResult(const Json &msg)
	{
		// Int falls back to -1 when the code is absent, so only a code of 0 lets the result
		// through. A code of 3, a missing code and a missing result all give null.
		const Json *result = SlotsDataParser::JsonObj(msg, "result");
		return result && !SlotsDataParser::Int(*result, "code", -1) ? result : nullptr;
	}

	// Hands the bare result to one reader, given as a plain function pointer and therefore a
	// static function. A message without a result is dropped. The code is not looked at here, so a
	// reader also receives results that carry a refusal.
	void PassOn(const Json &msg, void (*read)(const Json &result))
	{
		if(const Json *result = SlotsDataParser::JsonObj(msg, "result"))
			read(*result);
	}
}

HANDLE("hall_daily_task_system_update", const Json &msg) { PassOn(msg, &SlotsDailyDashModel::UpdateDailyTask); }
HANDLE("hall_daily_task_system_super_update", const Json &msg) { PassOn(msg, &SlotsDailyDashModel::UpdateSuperTask); }
HANDLE("hall_new_daily_task_system", const Json &msg) { PassOn(msg, &SlotsDailyDashModel::UpdateNewDailyTask); }
HANDLE("hall_new_super_task_system", const Json &msg) { PassOn(msg, &SlotsDailyDashModel::UpdateNewSuperTask); }
HANDLE("hall_daily_task_system_reward", const Json &msg) { PassOn(msg, &SlotsDailyDashModel::GetDailyTaskReward); }
HANDLE("hall_daily_task_system_super_reward", const Json &msg) { PassOn(msg, &SlotsDailyDashModel::GetSuperTaskReward); }
HANDLE("hall_daily_task_system_get_task_info", const Json &msg) { PassOn(msg, &SlotsDailyDashModel::ParseSlotsDailyDashMissionUIInfo); }
HANDLE("hall_daily_task_system_get_pass_info", const Json &msg) { PassOn(msg, &SlotsDailyDashModel::ParseSlotsDailyDashRewardsUIInfo); }

HANDLE("hall_daily_task_system_buy_pass", const Json &msg)
{
	// The codes have a meaning only within their own answer: -2 is "string_fail_buyed" here,
	// "string_fail_exception" for the pass reward and "string_fail_nottotime" for the safe box.
	// The tables therefore can't be merged.
	static const map<int, const char *> REFUSALS{
		{-4, "string_fail_exception"},
		{-3, "string_fail_dianquannotenough"},
		{-2, "string_fail_buyed"},
		{-1, "string_fail_notopen"},
	};
	// ReportRefusal gets the whole message, while the model gets only its result. When it returns
	// true the handler ends, so the model never books a reported refusal as a purchase.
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
	// This table has a fifth code, -5, for players without the pass.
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

HANDLE("hall_task_system_get_info", const Json &msg)
{
	// Without an info in the result, the model is not called and keeps what it has.
	if(const Json *info = SlotsDataParser::ResultInfo(msg))
		SlotsMissionModel::ParseMissionInfo(*info);
}

HANDLE("hall_task_system_get_daily_reward", const Json &msg)
{
	// Rewards are booked only for a paid answer; any other one leaves the model as it was.
	if(const Json *result = PaidResult(msg))
		SlotsMissionModel::BookTaskReward(SlotsDataParser::JArrayObj(*result, "rewards"));
}

HANDLE("hall_task_system_get_week_reward", const Json &msg)
{
	// The check stands before both steps below: an unpaid answer neither asks for new information
	// nor books a reward.
	const Json *result = PaidResult(msg);
	if(!result)
		return;
	// The answer tells which chests are left.
	SlotsMsgFactory::SlotsDailyTaskGetInfo();
	SlotsMissionModel::BookChestReward(SlotsDataParser::JArrayObj(*result, "rewards"));
}

// The progress is shown after the spin that has caused it.
HANDLE("hall_task_system_update", const Json &msg)
{
	// The model takes the new progress at once, and only the event that displays it is queued.
	// Code that reads the model in between already sees the new numbers.
	SlotsMissionModel::ParseDailytaskUpdate(SlotsDataParser::GetRequired<Json>(msg, "result"));
	SlotsActionMgr::Inst().addOneAction("evt_update_task_progress", {}, SlotsActionMgr::DAILY_TASKS);
}

HANDLE("hall_lucky_piggy_get_info", const Json &msg)
{
	// Unlike the handlers that go through PassOn, the two for the piggy demand a result instead of
	// skipping a message without one.
	SlotsMissionModel::ParseLuckypiggyInfo(SlotsDataParser::GetRequired<Json>(msg, "result"));
}

HANDLE("hall_lucky_piggy_get_reward", const Json &msg)
{
	SlotsMissionModel::ParseLuckypiggyGetReward(SlotsDataParser::GetRequired<Json>(msg, "result"));
}
}
