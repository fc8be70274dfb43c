/*
 * Takes the server's messages about the piggy bank into the shared model and tells windows about
 * them by events. "game_data" says whether there is a bank and how it looks,
 * "game_piggy_bank_get_info" brings its price and content, and "game_piggy_bank_buy" pays it out.
 * Each handler fills the model before it fires its event, because listeners read the values from
 * there.
 */
#include "SlotsPiggyBankModel.h"

#include "GameDataMessage.h"
#include "ItemId.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "ReceivedRewards.h"
#include "Reflect.h"

namespace NS_SLOTS {
HANDLE("game_data", const MsgGameData &msg)
{
	const Json &bank = msg.gdata.piggy_bank;
	// A message without a bank leaves the model as it was.
	if(!bank.IsObject() || !bank.Size())
		return;
	SlotsPiggyBankModel::isShowPiggyBank = true;
	SlotsPiggyBankModel::isShowType = SlotsDataParser::Int(bank, "show_ctrl");
}

HANDLE("game_piggy_bank_get_info", const Json &msg)
{
	const Json *info = SlotsDataParser::ResultInfo(msg);
	if(!info)
		return;
	SlotsPiggyBankModel::price = SlotsDataParser::Int(*info, "price");
	SlotsPiggyBankModel::coinNum = SlotsDataParser::Long(*info, "chip_cnt");
	SlotsPiggyBankModel::isFull = SlotsDataParser::Int(*info, "is_full") > 0;
	EventCenter::Trigger("evt_slots_piggy_bank_info");
}

// The model may already hold the next money box.
HANDLE("game_piggy_bank_buy", const Json &msg)
{
	const Json result = msg.At("result");
	// A reply without a code counts as refused, because -1 is the default.
	if(SlotsDataParser::Int(result, "code", -1))
		return;
	NetSender::SendHallMsg("user_info", nullptr);
	// The count in the reply goes first, as it belongs to the bank that was bought; the count
	// known so far is used only when the reply has none.
	SlotsPiggyBankModel::coinNum = SlotsDataParser::Long(result, "chip_cnt", SlotsPiggyBankModel::coinNum);
	// With no coins nothing is recorded, and `won` keeps what it held before.
	if(SlotsPiggyBankModel::coinNum > 0)
		SlotsPiggyBankModel::won = RecordRewards({MsgGiftItem(Money::COINS, SlotsPiggyBankModel::coinNum)});
	SlotsPiggyBankModel::isFull = false;
	EventCenter::Trigger("evt_slots_piggy_bank_buy");
}

REFLECT(SlotsPiggyBankModel, Shared) { STATICS(isShowPiggyBank, isShowType, coinNum, price); }
}
