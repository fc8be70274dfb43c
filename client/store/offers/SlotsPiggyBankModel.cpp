/*
 * Keeps the piggy bank's state as the server's messages change it. The game data tells the look, a
 * separate info answer the coins and the price, and a purchase books the coins and marks the bank
 * as not full. After the info and the purchase, an event follows the update, so listeners find the
 * new values.
 */
#include "SlotsPiggyBankModel.h"

#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "engine/reflect/Reflect.h"

namespace NS_SLOTS {
void SlotsPiggyBankModel::ReadLook(const Json &bank)
{
	isShowPiggyBank = true;
	isShowType = Look(SlotsDataParser::Int(bank, "show_ctrl"));
}

void SlotsPiggyBankModel::ReadContent(const Json &info)
{
	price = SlotsDataParser::Int(info, "price");
	coinNum = SlotsDataParser::Long(info, "chip_cnt");
	isFull = SlotsDataParser::Int(info, "is_full") > 0;
}

// The answer names the coins of the bank that was bought, as the model may already hold the next one.
void SlotsPiggyBankModel::BookPurchase(const Json &result)
{
	// Without "chip_cnt" in the answer, the last known coinNum is booked.
	paidCoins = BookReward(CurrencyId::COINS, SlotsDataParser::Long(result, "chip_cnt", coinNum));
	isFull = false;
}

HANDLE("game_data", const MsgGameData &msg)
{
	const Json &bank = msg.gdata.piggy_bank;
	if(bank.IsObject() && bank.Size())
		SlotsPiggyBankModel::ReadLook(bank);
}

HANDLE("game_piggy_bank_get_info", const Json &msg)
{
	const Json *info = SlotsDataParser::ResultInfo(msg);
	if(!info)
		return;
	SlotsPiggyBankModel::ReadContent(*info);
	EventCenter::Trigger("evt_slots_piggy_bank_info");
}

HANDLE("game_piggy_bank_buy", const Json &msg)
{
	const Json result = msg.At("result");
	// Only code 0 goes on: a missing code reads as -1 and counts as a failure.
	if(SlotsDataParser::Int(result, "code", -1))
		return;
	NetSender::RequestUserInfo();
	SlotsPiggyBankModel::BookPurchase(result);
	EventCenter::Trigger("evt_slots_piggy_bank_buy");
}

REFLECT(SlotsPiggyBankModel, Shared) { STATICS(isShowPiggyBank, isShowType, coinNum, price); }
}
