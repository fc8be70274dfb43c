// The server's answers about the guide and the quest of new players.
#include "QuestReport.h"
#include "SlotFortuneQuestModel.h"
#include "SlotsNoviceModel.h"
#include "client/core/EventCenter.h"
#include "client/core/GameId.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/ui/tips/MessageTip.h"

using namespace std;

namespace NS_SLOTS {
// Takes the guide's part from the hall's data only. A second handler of the same message, further
// down, takes the quest's part.
HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId == HALL_GAME && msg.gdata.slotNewUserInfo.IsObject())
		SlotsNoviceModel::Inst().ParseSlotsNoviceInfo(msg.gdata.slotNewUserInfo);
}

HANDLE("game_slot_new_user_task_update", const Json &msg)
{
	if(const Json *result = SlotsDataParser::JsonObj(msg, "result"))
		SlotsNoviceModel::Inst().ParseNoviceTaskUpdateInfo(*result);
}

HANDLE("game_slot_do_new_user_guide", const Json &msg)
{
	static const map<int, const char *> REFUSALS{
		{-4, "string_fail_repeat"},
		{-3, "string_fail_notconform"},
		{-2, "string_fail_steperror"},
		{-1, "string_fail_exception"},
	};
	// A refused step leaves the guide where it is; only an accepted one is finished.
	if(!SlotsMsgCenter::ReportRefusal(msg, REFUSALS))
		SlotsNoviceModel::Inst().FinishGuideStep(SlotsDataParser::Int(msg.At("result"), "step"));
}

// After a refusal the state isn't guessed: the game data is requested again, and the handlers of
// "game_data" read it.
HANDLE("game_slot_do_new_user_task", const Json &msg)
{
	static const map<int, const char *> REFUSALS{
		{-4, "string_fail_received"},
		{-3, "string_fail_notconform"},
		{-2, "string_fail_notconform"},
		{-1, "string_fail_exception"},
	};
	// The task may have been paid before.
	if(SlotsMsgCenter::ReportRefusal(msg, REFUSALS))
		return NetSender::RequestGameData();
	if(const Json *next = SlotsDataParser::JsonObj(msg.At("result"), "next_task_info"))
		SlotsNoviceModel::Inst().ParseNoviceNextTaskInfo(*next);
}

// Only the first spin is a step of the guide.
HANDLE("table_call_spin", const Json &msg)
{
	const Json *result = SlotsDataParser::AcceptedResult(msg);
	// A spin counts only for the machine where the player is, so a reply for another game must not
	// move the guide on.
	if(!result || SlotsDataParser::Int(*result, "gameId") != Slots::GAME_ID())
		return;
	SlotsNoviceModel &guide = SlotsNoviceModel::Inst();
	// Called for each accepted spin at this machine, whatever the step. The request below goes out
	// only while the guide waits for a spin.
	guide.DoAfterFirstSpin();
	if(guide.guide_states() == SlotsNoviceModel::TO_SPIN)
		SlotsMsgFactory::RequestNoviceGuideInfo(SlotsNoviceModel::FIRST_SPIN);
}

HANDLE("fortune_quest_info", const Json &msg)
{
	const Json *result = SlotsDataParser::AcceptedResult(msg);
	// A refusal, or a reply without "info", leaves the present stages as they are.
	if(const Json *info = result ? SlotsDataParser::JsonObj(*result, "info") : nullptr)
		SlotFortuneQuestModel::Inst().ParseMainTask(*info);
}

HANDLE("game_slot_do_novice_guide", const Json &msg)
{
	const Json *result = SlotsDataParser::AcceptedResult(msg);
	if(result)
		SlotFortuneQuestModel::Inst().BookWheelPrize(*result);
	// Raised in both cases, so that a listener also learns of a refusal. The prize is booked
	// before, so the new step and the payment can already be read from the model.
	EventCenter::Trigger("evt_fortune_quest_wheel", {bool(result)});
}

HANDLE("fortune_quest_novice_task_update", const Json &msg)
{
	// A refused reply keeps the tasks that are already there.
	if(const Json *result = SlotsDataParser::AcceptedResult(msg))
		SlotFortuneQuestModel::Inst().ParseTaskData(SlotsDataParser::GetRequired<Json>(*result, "task_list"));
}

HANDLE("game_data", const MsgGameData &msg)
{
	// Unlike the first handler of this message, this one doesn't look at the game: data with this
	// part is read wherever it comes from.
	if(msg.gdata.sfq_novice_guide)
		SlotFortuneQuestModel::Inst().ParseData(msg.gdata.sfq_novice_guide);
}

HANDLE("game_slot_do_novice_task", const Json &msg)
{
	// The task may have been paid before.
	if(const Json *result = SlotsDataParser::AcceptedResult(msg))
		SlotFortuneQuestModel::Inst().CompleteTask(SlotsDataParser::Int(*result, "task_id"));
	else
		NetSender::RequestGameData();
}

HANDLE("game_slot_fq_get_rewards", const Json &msg)
{
	const Json *result = SlotsDataParser::AcceptedResult(msg);
	if(!result) {
		MessageTip::ShowText("string_lingqushibai");
		// The window of the last reward stays open during its request and closes on this event.
		return EventCenter::Trigger("evt_fortune_quest_refused");
	}
	// The id comes from the reply and not from the current stage, which may have changed since the
	// request.
	const int taskId = SlotsDataParser::Int(*result, "task_id");
	// Task 102 is reported as step 19, which is 13 plus one machine of six steps.
	QuestReport::SendForMachine(QuestStep::MACHINE_PAID, taskId);
	SlotFortuneQuestModel::Inst().CollectMainRewards(taskId);
}
}
