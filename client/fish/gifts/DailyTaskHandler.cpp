// The server's answers about the daily tasks, and what "Collect all" claims.
#include "ActivityDailyTask.h"
#include "GiftSender.h"
#include "client/core/EventCenter.h"
#include "client/core/GameRules.h"
#include "client/messages/ShareMessages.h"
#include "client/net/NetCenter.h"
#include "client/rewards/Gifts.h"
#include "client/ui/tips/MessageTip.h"

namespace Rivu {
// The server's answer tells which boxes are ready.
GIFT("dailyTask") { Gifts::ClaimAfter("dailyTask", &NetSender::RequestDailyTasks); }

HANDLE("daily_quest_update", const MsgDailyTaskUpdate &msg)
{
	ActivityDailyTask::Apply(msg);
	EventCenter::Trigger("evt_daily_task_show_mainview");
	if(!Gifts::TakeClaim("dailyTask"))
		return;
	for(int level = 1; level <= GameRules::LAST_TASK_BOX; ++level) {
		if(ActivityDailyTask::StateOfBox(level) == ActivityDailyTask::READY)
			NetSender::ClaimDailyTaskBox(level);
	}
}

HANDLE("daily_quest_reward", const MsgDailyTaskReward &msg)
{
	// After midnight the boxes are those of a new day.
	if(msg.code) {
		MessageTip::ShowText("string_lingqushibai");
		return NetSender::RequestDailyTasks();
	}
	ActivityDailyTask::OnBoxOpened(msg);
	if(msg.rewardLevel < GameRules::LAST_TASK_BOX)
		EventCenter::Trigger("evt_daily_task_box_getreward");
	else
		EventCenter::Trigger("evt_daily_box_bigreward", {msg.position_id});
}

// Sharing counts as a daily task, too.
HANDLE("get_share_info_share_complete_reward", const MsgGetShareReward &) { NetSender::RequestDailyTasks(); }
}
