/*
 * Fills the messages of the pearl task and of the bankrupt offer from the server's JSON. Replies
 * that can fail take their success from "code" first and leave their other fields mostly at the
 * defaults on failure, so a reader must look at that flag before the contents.
 */
#include "PearlMessages.h"

#include "client/core/ItemId.h"
#include "client/messages/paid/KeepFirstCrystals.h"
#include "client/net/MessageReading.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
namespace {
	bool HasSucceeded(const Json &in)
	{
		// A reply without "code" counts as a success, because 0 stays.
		int code = 0;
		READ(in, code);
		return !code;
	}
}

void PearlGiftTaskInfo::Read(const Json &in)
{
	ReadRequiredMember(in, "task_info", taskInfo);
	READ(in, countdown_sec, fish_id, drop_num, is_enter);
	ReadMember(in, "user_level_limit", layer_limit);
	ReadMember(in, "slot_bet_limit", bet_limit);
}

void PearlPresentReward::Read(const Json &in)
{
	success = HasSucceeded(in);
	// Read before the check, so that a refusal still brings its countdown.
	READ(in, countdown_sec);
	if(!success)
		return;
	READ_REQUIRED(in, rewards);
	// A missing or empty "task_info" leaves the optional unset, which means that no task follows.
	if(Json next = in.At("task_info"); next && next.Size())
		ReadValue(next, task_info);
}

void MsgPearBankruptGiftInfo::Read(const Json &in)
{
	READ(in, exchange_count, exchange_item, product_id, buy_count, buy_limit);
	for(const Json &item : RequiredMember(in, "product_items").Items()) {
		MsgGrowUpRewardItemData &read = list.emplace_back();
		ReadValue(item, read);
		// The predicate below compares names, so all kinds of crystals must first get the same
		// one.
		if(ItemId::IsCrystal(Config::GetItemId(read.name)))
			read.name = ITEM_NAME<ItemId::CRYSTALS>;
	}
	KeepFirstCrystals(list, [](const MsgGrowUpRewardItemData &item) { return item.name == ITEM_NAME<ItemId::CRYSTALS>; });
}

void PearlBankruptGift::Read(const Json &in)
{
	isOpen = HasSucceeded(in);
	// After a failure `giftList` stays empty.
	if(!isOpen)
		return;
	Json info = RequiredMember(in, "discount_info");
	ReadMember(info, "left_second", countdown);
	ReadRequiredMember(info, "product_list", giftList);
}

void PearlBankruptFreeGift::Read(const Json &in)
{
	success = HasSucceeded(in);
	if(success)
		ReadRequiredMember(in, "rewards", list);
}
}
