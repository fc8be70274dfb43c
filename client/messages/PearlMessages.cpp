#include "PearlMessages.h"

#include "Reading.h"

using namespace std;

namespace Rivu {
namespace {
	bool Succeeds(const Json &in)
	{
		int32_t code = 0;
		READ(in, code);
		return !code;
	}
}

void PearlGiftTaskInfo::Read(const Json &in)
{
	ReadMember(in, true, "task_info", taskInfo);
	READ(in, countdown_sec, fish_id, drop_num, is_enter);
	ReadMember(in, false, "user_level_limit", layer_limit);
	ReadMember(in, false, "slot_bet_limit", bet_limit);
}

void PearlPresentReward::Read(const Json &in)
{
	success = Succeeds(in);
	READ(in, countdown_sec);
	if(!success)
		return;
	DEMAND(in, rewards);
	if(Json next = in.At("task_info"); next && next.Size())
		ReadValue(next, task_info);
}

// Crystals of four colours are shown as one.
void MsgPearBankruptGiftInfo::Read(const Json &in)
{
	static const set<Text> CRYSTALS{"item:13111", "item:13112", "item:13113", "item:13114"};
	READ(in, exchange_count, exchange_item, product_id, buy_count, buy_limit);
	bool hasCrystals = false;
	for(const Json &item : Demanded(in, "product_items").Items()) {
		MsgGrowUpRewardItemData read;
		ReadValue(item, read);
		if(CRYSTALS.contains(read.name)) {
			if(exchange(hasCrystals, true))
				continue;
			read.name = "item:13511";
		}
		list.push_back(read);
	}
}

void PearlBankruptGift::Read(const Json &in)
{
	isOpen = Succeeds(in);
	if(!isOpen)
		return;
	Json info = Demanded(in, "discount_info");
	ReadMember(info, false, "left_second", countdown);
	ReadMember(info, true, "product_list", giftList);
}

void PearlBankruptFreeGift::Read(const Json &in)
{
	success = Succeeds(in);
	if(success)
		ReadMember(in, true, "rewards", list);
}

void CompetitionDrop::Read(const Json &in)
{
	Json res = Demanded(in, "res");
	ReadMember(res, false, "count", Count);
	ReadMember(res, false, "fishId", FishId);
	ReadMember(res, false, "name", Name);
}
}
