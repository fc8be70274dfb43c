#include "SlotsChipLotteryModel.h"

#include "client/core/EventCenter.h"
#include "client/messages/GameDataMessage.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/player/Me.h"
#include "client/tables/Items.h"
#include "engine/reflect/Reflect.h"

using namespace std;

namespace NS_SLOTS {
void ChipLotteryItem::Read(const Json &in)
{
	Json item;
	READ(in, idx);
	READ_REQUIRED(in, item);
	ReadMember(in, "show_type", showType);
	ReadItem(item);
}

void ChipLotteryItem::ReadItem(const Json &item)
{
	itemCount = SlotsDataParser::Long(item, "count");
	itemDesc = SlotsDataParser::String(item, "desc");
	itemName = SlotsDataParser::String(item, "name");
	itemId = Config::GetItemId(itemName);
}

void LuckyStar::Read(const Json &in)
{
	Json item;
	READ(in, userId, item);
	ReadMember(in, "name", userName);
	ReadMember(in, "purl", headUrl);
	ReadMember(in, "vip_level", vipLevel);
	if(item.IsObject()) {
		itemCount = SlotsDataParser::Long(item, "count");
		itemName = SlotsDataParser::String(item, "name");
	}
}

void SlotsChipLotteryModel::Apply(const GameData &msg)
{
	const Json &lottery = msg.gdata.slotsChipLottery;
	if(msg.gameId != HALL_GAME || !lottery.IsObject())
		return;
	access = ChipLotteryAccess{.open_flag = Int(lottery, "open"), .vip_limit = Int(lottery, "vip_limit")};
}

void SlotsChipLotteryModel::ParseChipLotteryInfo(const Json &info)
{
	const int64_t chosen = offer.betChip;
	offer = ChipLotteryOffer{
		.lotteryItems = GetRequired<vector<ChipLotteryItem>>(info, "lottery_pool"),
		.luckyStars = Get<vector<LuckyStar>>(info, "lucky_star"),
		.betScope = GetRequired<vector<int64_t>>(info, "bet_scope"),
		.lotteryCount = Int(info, "lottery_count"),
		.lotteryCountLimit = Int(info, "lottery_count_limit"),
	};

	// The player may have chosen another stake since; the next reply is for that one.
	SetBetChipIndex(ranges::count(offer.betScope, chosen) ? chosen : Long(info, "bet_chip"));
	EventCenter::Trigger("evt_chiplottery_get_info");
}

void SlotsChipLotteryModel::ParseChipLotteryDoLotery(const Json &result)
{
	ChipLotteryItem prize;
	prize.idx = GetRequired<int32_t>(result, "idx");
	prize.showType = Int(result, "show_type");
	prize.ReadItem(GetRequired<Json>(result, "rewards").At(0));
	drawn = ChipLotteryResult{.rewardItem = prize, .rewards = BookReward(prize.itemId, prize.itemCount)};
	SetBetChipIndex(Long(result, "bet_chip"));
	EventCenter::Trigger("evt_chiplottery_get_reward");
}

void SlotsChipLotteryModel::MarkUsedUp()
{
	offer.lotteryCount = offer.lotteryCountLimit;
	EventCenter::Trigger("evt_chiplottery_get_info");
}

bool SlotsChipLotteryModel::IsVipHighEnough() { return Me::vip().level >= access.vip_limit; }

void SlotsChipLotteryModel::SetBetPower(int steps)
{
	const vector<int64_t> &stakes = offer.betScope;
	if(stakes.empty())
		return;
	const int count = int(stakes.size());
	const int chosen = int(ranges::find(stakes, offer.betChip) - stakes.begin()) % count;
	SetBetChipIndex(stakes[(chosen + steps + count) % count]);
}

void SlotsChipLotteryModel::SetBetChipIndex(int64_t chip)
{
	const int64_t first = offer.betScope.empty() ? 0 : offer.betScope[0];
	offer.betChip = ranges::count(offer.betScope, chip) ? chip : first;
	EventCenter::Trigger("evt_chiplottery_bet_changed");
}

REFLECT(SlotsChipLotteryModel, Shared)
{
	STATICS(SetBetPowerUp, SetBetPowerDown);
	STATICS_OF(access, open_flag, vip_limit);
	STATICS_OF(offer, lotteryCount, lotteryCountLimit, betChip);
	// For the checks in sandbox/messages.
	AddStatic("PrizeCount", +[] { return SlotsChipLotteryModel::offer().lotteryItems.size(); });
	AddStatic("StarCount", +[] { return SlotsChipLotteryModel::offer().luckyStars.size(); });
	AddStatic("WonCell", +[] { return SlotsChipLotteryModel::drawn().rewardItem.idx; });
}
}
