#include "SlotsNoviceModel.h"

#include "Config.h"
#include "GameDataMessage.h"
#include "Me.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Reflect.h"
#include "SlotsMsgCenter.h"
#include "SlotsMsgFactory.h"

using namespace std;

namespace NS_SLOTS {
using Novice = SlotsNoviceModel;

namespace {
	constexpr const char *NoviceTasksTable[] = {"string_kaipao5ci", "string_suanzhuan3ci", "string_tishengzhi5ji", "string_tishengzhi10ji",
		"string_tishengzhi15ji", "string_tishengzhi20ji"};
}

// At the fish tables the first task is to shoot, not to spin.
Text NoviceTask::KeyOf(int32_t task)
{
	size_t row = size_t(task == 1 && !Me::isInSlotsHall ? 0 : task);
	return row < size(NoviceTasksTable) ? NoviceTasksTable[row] : "";
}

void NoviceTask::Read(const Json &in)
{
	READ(in, task_id, task_process, task_target, is_end);
	task_name = Config::Str(KeyOf(task_id));
	if(Json rewards = SlotsDataParser::JArrayObj(in, "task_rewards"); rewards.Size()) {
		task_reward = SlotsDataParser::String(rewards.At(0), "name");
		reward_count = SlotsDataParser::Long(rewards.At(0), "count");
	}
}

void SlotsNoviceModel::ParseSlotsNoviceInfo(const Json &slotNewUserInfo)
{
	const Json *guide = JsonObj(slotNewUserInfo, "guide"), *task = JsonObj(slotNewUserInfo, "task");
	guide_states = guide ? Int(*guide, "states") : 3;
	if(!guide)
		show_hand = false;
	else if(guide_states == 0 || guide_states == 1)
		show_hand = true;
	if(task)
		ParseNoviceTaskUpdateInfo(*task);
}

void SlotsNoviceModel::ParseNoviceTaskUpdateInfo(const Json &task)
{
	NoviceTask read;
	read.Read(task);
	cur_novice_task = read;
	EventCenter::Trigger("slot_new_user_task_update");
}

void SlotsNoviceModel::ParseNoviceNextTaskInfo(const Json &next)
{
	if(!cur_novice_task)
		return;
	won = PaidRewards({{cur_novice_task->task_reward, cur_novice_task->reward_count}});
	int32_t is_end = Int(next, "is_end");
	EventCenter::Trigger("slot_new_user_task_reward_info", {cur_novice_task->task_id, cur_novice_task->reward_count, is_end});
	if(is_end != 1)
		cur_novice_task->Read(next);
}

void SlotsNoviceModel::End()
{
	guide_states = 3;
	cur_novice_task = nullopt;
}

void SlotsNoviceModel::DoAfterFirstSpin()
{
	show_hand = false;
	if(guide_states == 1)
		SlotsMsgFactory::RequestNoviceGuideInfo(3);
}

void SlotsNoviceModel::OnGuideStep(int step)
{
	if(step == 1 || step == 2)
		guide_states = 1;
	else if(step == 3) {
		show_hand = false;
		guide_states = 2;
	}
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == HALL_GAME && msg.gdata.slotNewUserInfo.IsObject())
		Novice::Inst().ParseSlotsNoviceInfo(msg.gdata.slotNewUserInfo);
}

HANDLE("game_slot_do_new_user_guide", const Json &msg)
{
	if(SlotsMsgCenter::IsGood(msg,
		   {{-4, "string_fail_repeat"}, {-3, "string_fail_notconform"}, {-2, "string_fail_steperror"}, {-1, "string_fail_exception"}}))
		Novice::Inst().OnGuideStep(Novice::Int(msg.At("result"), "step"));
}

HANDLE("game_slot_do_new_user_task", const Json &msg)
{
	// The task may have been paid before.
	if(!SlotsMsgCenter::IsGood(msg,
		   {{-4, "string_fail_received"}, {-3, "string_fail_notconform"}, {-2, "string_fail_notconform"}, {-1, "string_fail_exception"}}))
		return NetSender::SendHallMsg("game", "data");
	if(const Json *next = Novice::JsonObj(msg.At("result"), "next_task_info"))
		Novice::Inst().ParseNoviceNextTaskInfo(*next);
}

HANDLE("game_slot_new_user_task_update", const Json &msg)
{
	if(const Json *result = Novice::JsonObj(msg, "result"))
		Novice::Inst().ParseNoviceTaskUpdateInfo(*result);
}

HANDLE("table_call_spin", const Json &msg)
{
	const Json *result = Novice::JsonObj(msg, "result");
	if(result && Novice::Int(*result, "gameId") == Slots::GAME_ID && !Novice::Int(*result, "code"))
		Novice::Inst().DoAfterFirstSpin();
}

REFLECT(SlotsNoviceModel, Shared) { STATICS(State, Task); }
}
