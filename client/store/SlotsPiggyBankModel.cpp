#include "SlotsPiggyBankModel.h"

#include "GameDataMessage.h"
#include "NetCenter.h"
#include "Reflect.h"

namespace NS_SLOTS {
using Bank = SlotsPiggyBankModel;

HANDLE("game_data", const MsgGameData &msg)
{
	const Json &bank = msg.gdata.piggy_bank;
	if(!bank.IsObject() || !bank.Size())
		return;
	Bank::isShowPiggyBank = true;
	Bank::isShowType = SlotsDataParser::Int(bank, "show_ctrl");
}

HANDLE("game_piggy_bank_get_info", const Json &msg)
{
	const Json *info = SlotsDataParser::ResultInfo(msg);
	if(!info)
		return;
	Bank::price = SlotsDataParser::Int(*info, "price");
	Bank::coinNum = SlotsDataParser::Long(*info, "chip_cnt");
	Bank::isFull = SlotsDataParser::Int(*info, "is_full") > 0;
	EventCenter::Trigger("evt_slots_piggy_bank_info");
}

REFLECT(SlotsPiggyBankModel, Shared) { STATICS(isShowPiggyBank, isShowType, coinNum, price); }
}
