/*
 * Reads the messages about pearl tasks, the packs and gifts for players without coins, and drops
 * in a competition. Where a message carries a code, HasSucceeded decides whether its contents are
 * read; after a refusal they keep their defaults.
 */
#include "PearlMessages.h"

#include "CrystalsAsOne.h"
#include "ItemId.h"
#include "Items.h"
#include "MessageReading.h"

using namespace std;

namespace Rivu {
namespace {
	bool HasSucceeded(const Json &in)
	{
		// Starts at 0, so a message without a code counts as a success.
		int32_t code = 0;
		READ(in, code);
		return !code;
	}
}

void PearlGiftTaskInfo::Read(const Json &in)
{
	ReadRequiredMember(in, "task_info", taskInfo);
	ReadMember(in, "countdown_sec", countdown);
	ReadMember(in, "fish_id", fishId);
	ReadMember(in, "drop_num", dropCount);
	ReadMember(in, "user_level_limit", minLevel);
	ReadMember(in, "slot_bet_limit", minBet);
	ReadMember(in, "is_enter", isState);
}

void PearlPresentReward::Read(const Json &in)
{
	success = HasSucceeded(in);
	// Read before the check, so that the countdown is also taken from a refusal.
	ReadMember(in, "countdown_sec", countdown);
	if(!success)
		return;
	READ_REQUIRED(in, rewards);
	// Without a further task, or with an empty one, nextTask stays unchanged.
	if(Json next = in.At("task_info"); next && next.Size())
		ReadValue(next, nextTask);
}

void MsgPearBankruptGiftInfo::Read(const Json &in)
{
	READ(in, exchange_count, exchange_item, product_id, buy_count, buy_limit);
	for(const Json &item : RequiredMember(in, "product_items").Items()) {
		MsgGrowUpRewardItemData &read = list.emplace_back();
		ReadValue(item, read);
		if(ItemId::IsCrystal(Config::GetItemId(read.name)))
			read.name = ITEM_NAME<ItemId::CRYSTALS>;
	}
	// The loop has to come first: it gives the kinds of crystals one common name, and this test
	// recognises them by that name.
	KeepFirstCrystals(list, [](const MsgGrowUpRewardItemData &item) { return item.name == ITEM_NAME<ItemId::CRYSTALS>; });
}

void PearlBankruptGift::Read(const Json &in)
{
	isOpen = HasSucceeded(in);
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

void CompetitionDrop::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	READ(res, count, fishId);
	ReadMember(res, "name", item);
}
}
