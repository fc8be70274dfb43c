/*
 * Holds the newcomer's task as the server last sent it, and decides when to announce it. Apply
 * copies a message into taskInfo; SetTaskState then announces the task once, with seen as the
 * mark, and tells the banner to redraw. A task that arrives while an older banner is up waits: the
 * sync makes that banner close, and its closing calls PopCurTaskInfo, which announces the new one.
 */
#include "NewbieTaskModel.h"

#include "GameTaskConst.h"
#include "TaskSender.h"
#include "client/core/EventCenter.h"
#include "client/core/SkillId.h"
#include "client/fish/table/Game.h"
#include "client/net/NetCenter.h"
#include "client/tables/FishTables.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace Rivu {
namespace {
	// The server marks a task that asks for a skill only by its name.
	optional<SkillId::Id> SkillOf(const Text &taskName)
	{
		if(taskName == "使用锁定")
			return SkillId::LOCK;
		return taskName == "使用冰冻" ? optional(SkillId::FREEZE) : nullopt;
	}

	// The server marks the fish only by the picture of their family.
	set<int> KindsOf(const Text &taskIcon)
	{
		set<int> kinds;
		for(auto [kind, row] : Config::fishes.rows) {
			const Text &family = static_cast<const Config::Fish &>(*row).family;
			// Fish without a family are left out, or the bare prefix would match them all.
			if(!family.empty() && taskIcon == "newbie_task_" + family)
				kinds.insert(kind);
		}
		return kinds;
	}
}

void NewbieTaskModel::Apply(const NewUserTask &msg)
{
	const NewUserTask::Info &info = msg.new_user_task_info;
	NewbieTaskItem &task = taskInfo;
	if(task.taskId != info.missionId) {
		task = {};
		seen = NewbieTaskSeen::NOTHING;
	}

	task.taskId = info.missionId;
	task.taskName = info.target;
	task.taskIcon = info.target_icon;
	task.neededSkill = SkillOf(task.taskName);
	task.targets = KindsOf(task.taskIcon);
	task.total = info.number;
	task.current = info.progress;
	// True only between finishing and payment, so a paid task never asks for a tap.
	task.isFinish = info.isFinish == 1 && info.isRewarded != 1;
	task.canProcess = msg.new_user_task_can_show;

	// No event goes out for a paid task, and the banner keeps what it shows.
	if(info.isRewarded == 1)
		return;
	// Of several rewards the last gives the number: of three, the one at index 2.
	if(info.reward.Size())
		task.rewardCount = info.reward.At(info.reward.Size() - 1)._count;
	task.rewardIcon = info.reward_icon;

	if(!isShown || seen != NewbieTaskSeen::NOTHING)
		SetTaskState();
	else
		EventCenter::Trigger("EVT_NEWBIE_TASK_SYNC");
}

void NewbieTaskModel::PopCurTaskInfo()
{
	isShown = false;
	if(Game::playing() && taskInfo.taskId && seen == NewbieTaskSeen::NOTHING)
		SetTaskState();
}

void NewbieTaskModel::ReqGetReward() { NetSender::ClaimNewbieTaskReward(); }

void NewbieTaskModel::SetTaskState()
{
	if(seen == NewbieTaskSeen::NOTHING) {
		seen = NewbieTaskSeen::ANNOUNCEMENT;
		isShown = true;
		EventCenter::Trigger("EVT_SHOW_MID_TIPS");
	}
	if(taskInfo.isFinish)
		Raise(GameTaskConst::TaskDone{GameTaskConst::NEWBIE_TASK_BANNER});
	EventCenter::Trigger("EVT_NEWBIE_TASK_SYNC");
}

HANDLE("newUserTaskInfo", const MsgNewUserTask &msg)
{
	if(!msg.code)
		NewbieTaskModel::Apply(msg);
}

HANDLE("table_info", const Json &) { NewbieTaskModel::BeginTable(); }

REFLECT(NewbieTaskModel, Shared) { STATICS(isShown, ReqGetReward); }
}
