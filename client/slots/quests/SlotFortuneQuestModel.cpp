#include "SlotFortuneQuestModel.h"

#include "BI.h"
#include "EventCenter.h"
#include "GameDataMessage.h"
#include "GameReward.h"
#include "HandlerPlayerProperty.h"
#include "Me.h"
#include "MessageTip.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Popup.h"
#include "ReceivedRewards.h"
#include "Reflect.h"
#include "Settings.h"
#include "SlotsActionMgr.h"
#include "SlotsModel.h"

namespace NS_SLOTS {
using Model = SlotFortuneQuestModel;

void FQTask::Read(const Json &in)
{
	ReadRequiredMember(in, "process", progress);
	ReadRequiredMember(in, "target", allProgress);
	ReadRequiredMember(in, "type", taskType);
}

void FQTaskListModel::Read(const Json &in)
{
	READ_REQUIRED(in, stage, tasks);
	ReadRequiredMember(in, "game_id", gameId);
	ReadRequiredMember(in, "q_id", taskId);
	rewards = ListedRewards(in.At("rewards"));
}

void FQQuideTask::Read(const Json &in)
{
	int32_t is_got = 0;
	READ_REQUIRED(in, is_got);
	ReadRequiredMember(in, "task_id", taskId);
	ReadRequiredMember(in, "process", progress);
	ReadRequiredMember(in, "target", allProgress);
	ReadMember(in, "desc", content);
	complete = is_got == 1;
	rewards = ListedRewards(in.At("rewards"));
}

void SlotFortuneQuestModel::ParseMainTask(const Json &info)
{
	FQMainModel read;
	ReadRequiredMember(info, "task_list", read.tasks);
	ReadRequiredMember(info, "ttl", read.leftTime);
	auto isOn = [](const FQTaskListModel &list) { return list.stage == FQTaskListModel::RUNNING || list.stage == FQTaskListModel::DONE; };
	if(auto found = std::ranges::find_if(read.tasks, isOn); found != read.tasks.end()) {
		read.current = int(found - read.tasks.begin());
		found->_show = true;
		// The quest ends the guide, even if the guide's last reply was lost.
		tasks.clear();
	}
	MainModel = std::move(read);
	EventCenter::Trigger("EVT_SLOTS_GUIDE_TASK_LIST_UPDATE");
}

void SlotFortuneQuestModel::ParseData(const Json &sfq_novice_guide)
{
	step = Int(sfq_novice_guide, "step", -1);
	isEnd = Int(sfq_novice_guide, "is_end", 1) != 0;
	rewards = ListedRewards(JArrayObj(sfq_novice_guide, "spin_reward"));
	if(FQTaskListModel *list = TaskListModel())
		list->_show = isEnd;
}

void SlotFortuneQuestModel::ParseTaskData(const Json &task_list)
{
	std::vector<FQQuideTask> read;
	ReadValue(task_list, read);
	tasks = std::move(read);
	EventCenter::Trigger("EVT_SLOTS_GUIDE_TASK_UPDATE");
}

const FQQuideTask *SlotFortuneQuestModel::CurrentTask() const
{
	for(size_t i = 0; i < std::min<size_t>(tasks.size(), 2); ++i)
		if(!tasks[i].complete)
			return &tasks[i];
	return nullptr;
}

void SlotFortuneQuestModel::CompleteTask(int32_t taskId)
{
	if(taskId < 1 || size_t(taskId) > tasks.size())
		return;
	FQQuideTask &task = tasks[size_t(taskId - 1)];
	task.complete = true;
	won = Rivu::RecordRewards(GetPaidRewards(task.rewards));
	EventCenter::Trigger("EVT_FORTUNE_QUEST_TASK_PAID");
}

Rewards SlotFortuneQuestModel::GetPaidRewards(const Rewards &listed)
{
	Rewards paid;
	for(const MsgGiftItem &item : listed)
		paid.Add({item._id, item._count});
	return paid;
}

void SlotFortuneQuestModel::CollectMainRewards(int32_t taskId)
{
	auto stage = std::ranges::find(MainModel.tasks, taskId, &FQTaskListModel::taskId);
	if(stage == MainModel.tasks.end())
		return;
	if(stage + 1 == MainModel.tasks.end()) {
		// The window of the last chest has already shown them.
		for(const MsgGiftItem &item : stage->rewards)
			HandlerPlayerProperty::MarkTold(item._id, item._count);
		Popup::Show("ui_fortune_quest", "fortune_quest_all_task_complete");
	}
	else if(stage->rewards.Size())
		GameReward::ShowReward(GetPaidRewards(stage->rewards));
}

namespace {
	bool IsNew(const Text &key) { return !Settings::GetInt(key); }
	Text GuideKey() { return "kFirstGuidTaskShow" + std::to_string(Me::userId); }
	Text StageKey(int32_t gameId) { return "kFirstShow" + std::to_string(gameId) + std::to_string(Me::userId); }
}

bool SlotFortuneQuestModel::FirstShowGuidTask() { return IsNew(GuideKey()); }
void SlotFortuneQuestModel::SetGuideTaskShown() { Settings::SetInt(GuideKey(), 1); }
bool FQTaskListModel::firstShow() const { return IsNew(StageKey(gameId)); }
void FQTaskListModel::SetShown() const { Settings::SetInt(StageKey(gameId), 1); }

void SlotFortuneQuestModel::ShowInTurn(const char *evt)
{
	SlotsActionMgr::Inst().addOneAction(evt, {}, SlotsActionMgr::QUEST);
	if(SlotsModel::Inst().GetGameStatus() == READY)
		SlotsActionMgr::Inst().refreshActionArray();
}

void SlotFortuneQuestModel::Report(int64_t step) { BI::ReportBi(SLOTS_LOG_GUIDE, {"step_id", step}); }

namespace {
	// Null when the server has refused.
	const Json *Good(const Json &msg)
	{
		const Json *result = Model::JsonObj(msg, "result");
		return result && !Model::Int(*result, "code") ? result : nullptr;
	}
}

HANDLE("fortune_quest_info", const Json &msg)
{
	const Json *result = Good(msg), *info = result ? Model::JsonObj(*result, "info") : nullptr;
	if(info)
		Model::Inst().ParseMainTask(*info);
}

HANDLE("game_slot_do_novice_guide", const Json &msg)
{
	const Json *result = Good(msg);
	if(result) {
		Model::Inst().step = Model::Int(*result, "step");
		Model::Inst().won = Rivu::RecordRewards(Model::GetPaidRewards(Model::Inst().rewards));
	}
	EventCenter::Trigger("EVT_FORTUNE_QUEST_WHEEL", {bool(result)});
}

HANDLE("fortune_quest_novice_task_update", const Json &msg)
{
	if(const Json *result = Good(msg))
		Model::Inst().ParseTaskData(Model::GetRequired<Json>(*result, "task_list"));
}

HANDLE("game_slot_do_novice_task", const Json &msg)
{
	// The task may have been paid before.
	if(const Json *result = Good(msg))
		Model::Inst().CompleteTask(Model::Int(*result, "task_id"));
	else
		NetSender::SendHallMsg("game", "data");
}

HANDLE("game_slot_fq_get_rewards", const Json &msg)
{
	const Json *result = Good(msg);
	if(!result) {
		MessageTip::ShowText("string_lingqushibai");
		return EventCenter::Trigger("EVT_FORTUNE_QUEST_REFUSED");
	}
	int32_t task = Model::Int(*result, "task_id");
	Model::Report(int64_t(task) * 6 - 593);
	Model::Inst().CollectMainRewards(task);
}

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gdata.sfq_novice_guide)
		Model::Inst().ParseData(msg.gdata.sfq_novice_guide);
}

REFLECT(SlotFortuneQuestModel, Shared)
{
	STATICS(CurrentGame, GuideTask, Step, FirstShowGuidTask);
	AddStatic("NextTriggerType", +[] { return Model::Inst().NextTrigger; });
	AddStatic("ClearTriggerType", +[] { Model::Inst().NextTrigger.clear(); });
}
}
