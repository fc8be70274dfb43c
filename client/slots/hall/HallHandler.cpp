// The server's answers to the slots hall, and the great wins that it tells of.
#include "SlotMachinesModel.h"
#include "SlotsRankingModel.h"
#include "client/account/SlotsFbFuncModel.h"
#include "client/core/EventCenter.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/NetCenter.h"
#include "client/slots/framework/SlotsMsgCenter.h"

namespace NS_SLOTS {
namespace {
	// The order matters: TellWin casts the value to an int and sends it as "showCount", so 0
	// stands for no amount and 1 for an amount.
	enum Amount { WITHOUT_AMOUNT, WITH_AMOUNT };

	void TellWin(const Json &msg, Amount amount)
	{
		Json params = msg.At("result").At("params");
		params.Set("showCount", int(amount));
		EventCenter::Trigger("banner", {params});
	}
}

HANDLE("hall_get_slot_game_list", const Json &msg)
{
	// A nonzero code drops the answer: the former list of machines stays, and "login_finish" is
	// not posted.
	const Json result = msg.At("result");
	if(!SlotsDataParser::Int(result, "code"))
		SlotMachinesModel::Inst().ParseSlotMacinesInfo(result);
}

HANDLE("custom_rank", const Json &msg)
{
	if(const Json *result = SlotsDataParser::JsonObj(msg, "result"))
		SlotsRankingModel::PraseRankingInfo(*result);
}

HANDLE("game_data", const MsgGameData &msg) { SlotsRankingModel::Apply(msg); }

HANDLE("banner_jackpot_num_banner", const Json &msg) { TellWin(msg, WITH_AMOUNT); }
HANDLE("banner_jackpot_no_num_banner", const Json &msg) { TellWin(msg, WITHOUT_AMOUNT); }

HANDLE("game_success_five_star", const Json &msg)
{
	// ReportRefusal returns true for a refusal, and then the player goes on being asked. Code 3
	// has a text of its own here.
	if(!SlotsMsgCenter::ReportRefusal(msg, {{3, "string_fail_received"}}))
		SlotsFbFuncModel::StopAsking();
}

HANDLE("game_attention_reward_do_attention", const Json &msg)
{
	// A refused claim ends here, so the gift is not marked as claimed and no reward event goes
	// out.
	if(SlotsMsgCenter::ReportRefusal(msg, {{-2, "string_ninyijinglingquguogairenwudejianglile"}, {-1, "string_fail_exception"}}))
		return;
	SlotsFbFuncModel::MarkFansGiftClaimed();
	// The argument is evaluated before the call, so the rewards are already booked when the
	// listeners hear of them.
	EventCenter::Trigger("evt_fanpage_get_reward", {Wrap(ReadAndBookRewards(SlotsDataParser::JArrayObj(msg.At("result"), "rewards")))});
}
}
