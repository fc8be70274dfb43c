// The server's answers about the gifts of the slots hall.
#include "SlotsAccumulateChargeModel.h"
#include "SlotsChipLotteryModel.h"
#include "SlotsFirstActivateModel.h"
#include "SlotsFreeCoinModel.h"
#include "SlotsSigninModel.h"
#include "client/core/EventCenter.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/slots/framework/SlotsMsgCenter.h"
#include "client/ui/questions/MessageBox.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// The claims of one tier and of all tiers are answered in the same form, so both handlers
	// share this. Without an accepted result nothing is booked and no reward event is raised.
	void ReadTopUpReward(const Json &msg)
	{
		if(const Json *result = SlotsDataParser::AcceptedResult(msg))
			SlotsAccumulateChargeModel::ParseAccumulateChargeReward(*result);
	}
}

// Several handlers in this namespace listen to "game_data"; each hands the message to a different
// model.
HANDLE("game_data", const MsgGameData &msg) { SlotsSigninModel::Apply(msg); }
HANDLE("slots_login_reward_get_info_by_free", const Json &msg) { SlotsSigninModel::ApplyFreeOffer(msg); }
HANDLE("slots_login_reward_get_info_by_pay", const Json &msg) { SlotsSigninModel::ApplyPaidOffer(msg); }
// The content of the message is ignored: its arrival alone tells that the purchase counted.
HANDLE("slots_login_reward_charge_update", const Json &) { EventCenter::Trigger("evt_signin_charge_success"); }

HANDLE("slots_login_reward_do_lottery_by_free", const Json &msg)
{
	// ReportRefusal() returns true for a refused throw. The page then gets an event in place of a
	// result, so that it does not wait for a throw that never ends.
	if(SlotsMsgCenter::ReportRefusal(msg, {{-2, "string_fail_received"}, {-1, "string_fail_exception"}}))
		EventCenter::Trigger("evt_signin_refused");
	else
		SlotsSigninModel::EndFreeThrow(msg.At("result"));
}

HANDLE("slots_login_reward_do_lottery_by_pay", const Json &msg)
{
	// The codes are not shared with the free throw: -2 means "string_fail_notopen" here but
	// "string_fail_received" there, and -3 exists only for the paid one.
	if(SlotsMsgCenter::ReportRefusal(msg, {{-3, "string_fail_nopay"}, {-2, "string_fail_notopen"}, {-1, "string_fail_exception"}}))
		EventCenter::Trigger("evt_signin_refused");
	else
		SlotsSigninModel::EndPaidThrow(msg.At("result"));
}

HANDLE("game_slot_get_free_coin_info", const Json &msg)
{
	const Json *result = SlotsDataParser::JsonObj(msg, "result");
	// The answer carries a user ID. If it is not the player's own, or a part is missing, the
	// pointer stays null and the model keeps what it has.
	const Json *info = result && SlotsDataParser::Long(*result, "userId") == Me::userId()
		? SlotsDataParser::JsonObj(*result, "res")
		: nullptr;
	if(info)
		SlotsFreeCoinModel::ParseSlotsFreeCoinInfo(*info);
}

HANDLE("game_data", const MsgGameData &msg)
{
	// The same data also comes with the game data, but only that of the fish game is read, and
	// only if the member is really an object.
	if(msg.gameId == FISH_GAME && msg.gdata.freeCoinInfo.IsObject())
		SlotsFreeCoinModel::ParseSlotsFreeCoinInfo(msg.gdata.freeCoinInfo);
}

HANDLE("game_slot_get_free_coin_rewards", const Json &msg)
{
	constexpr int TOO_MANY_COINS = 6;
	const Json *result = SlotsDataParser::JsonObj(msg, "result");
	if(!result || SlotsDataParser::Long(*result, "userId") != Me::userId())
		return;
	// Code 0 brings the rewards and 6 shows a message; any other code is dropped without a word to
	// the player.
	const int code = SlotsDataParser::Int(*result, "code");
	if(!code)
		SlotsFreeCoinModel::ParseSlotsFreeCoinRewards(*result);
	else if(code == TOO_MANY_COINS)
		MessageBox::ShowText("string_mianfeijinbitishi");
}

HANDLE("game_data", const MsgGameData &msg) { SlotsChipLotteryModel::Apply(msg); }

HANDLE("game_slot_chip_lottery_get_info", const Json &msg)
{
	if(const Json *info = SlotsDataParser::ResultInfo(msg))
		SlotsChipLotteryModel::ParseChipLotteryInfo(*info);
}

HANDLE("game_slot_chip_lottery_do_lottery", const Json &msg)
{
	constexpr int USED_UP = -4;
	static const map<int, const char *> REFUSALS{
		{-5, "string_fail_goldnotenough"},
		{USED_UP, "string_fail_uptolimit"},
		{-3, "string_fail_beterror"},
		{-2, "string_fail_notopen"},
		{-1, "string_fail_exception"},
	};
	if(!SlotsMsgCenter::ReportRefusal(msg, REFUSALS))
		return SlotsChipLotteryModel::ParseChipLotteryDoLotery(msg.At("result"));

	// Only a refusal gets this far. Of all the codes just -4 also changes the model; after -5, for
	// instance, the report to the player is all that happens.
	const Json *result = SlotsDataParser::JsonObj(msg, "result");
	if(result && SlotsDataParser::Int(*result, "code") == USED_UP)
		SlotsChipLotteryModel::MarkUsedUp();
}

HANDLE("slots_seven_days_gift_get_info", const Json &msg)
{
	if(const Json *info = SlotsDataParser::ResultInfo(msg))
		SlotsFirstActivateModel::ParseFirstActivateInfo(*info);
}

HANDLE("slots_seven_days_gift_get_rewards", const Json &msg)
{
	if(const Json *result = SlotsDataParser::AcceptedResult(msg))
		SlotsFirstActivateModel::ParseFirstActivateReward(*result);
}

HANDLE("game_data", const MsgGameData &msg) { SlotsFirstActivateModel::Apply(msg); }

HANDLE("s_accumulate_charge_get_info", const Json &msg)
{
	if(const Json *info = SlotsDataParser::ResultInfo(msg))
		SlotsAccumulateChargeModel::ParseAccumulateChargeInfo(*info);
}

HANDLE("s_accumulate_charge_get_rewards_by_id", const Json &msg) { ReadTopUpReward(msg); }
HANDLE("s_accumulate_charge_get_rewards_by_all", const Json &msg) { ReadTopUpReward(msg); }
}
