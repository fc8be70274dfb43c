/*
 * Turns the server's replies about the draw into per-player state and tells the views by events.
 * Apply sets who may draw, ParseChipLotteryInfo replaces the whole offer, and
 * ParseChipLotteryDoLotery books and keeps a prize. Each change of bet goes through
 * SetBetChipIndex, which holds the bet to one that is on offer. State is written before its event
 * is raised, so listeners can read it at once.
 */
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
	// Looked up by name, so itemName must have been read before.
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
	// Messages for other games, or without this object, leave the access as it was.
	if(msg.gameId != HALL_GAME || !lottery.IsObject())
		return;
	access = ChipLotteryAccess{.open_flag = Int(lottery, "open"), .vip_limit = Int(lottery, "vip_limit")};
}

void SlotsChipLotteryModel::ParseChipLotteryInfo(const Json &info)
{
	// Kept aside because the new offer below starts with bet 0.
	const int64_t chosen = offer.bet;
	offer = ChipLotteryOffer{
		.prizes = GetRequired<vector<ChipLotteryItem>>(info, "lottery_pool"),
		.winners = Get<vector<LuckyStar>>(info, "lucky_star"),
		.betScope = GetRequired<vector<int64_t>>(info, "bet_scope"),
		.drawsToday = Int(info, "lottery_count"),
		.drawsADay = Int(info, "lottery_count_limit"),
	};

	// The player may have chosen another bet since; the next reply is for that one.
	SetBetChipIndex(ranges::count(offer.betScope, chosen) ? chosen : Long(info, "bet_chip"));
	EventCenter::Trigger("evt_chiplottery_get_info");
}

void SlotsChipLotteryModel::ParseChipLotteryDoLotery(const Json &result)
{
	ChipLotteryItem prize;
	prize.idx = GetRequired<int>(result, "idx");
	prize.showType = Int(result, "show_type");
	// Here the item is the first entry of "rewards" and not a member "item", so ReadItem is called
	// directly instead of Read.
	prize.ReadItem(GetRequired<Json>(result, "rewards").At(0));
	drawn = ChipLotteryResult{.prize = prize, .rewards = BookReward(prize.itemId, prize.itemCount)};
	SetBetChipIndex(Long(result, "bet_chip"));
	EventCenter::Trigger("evt_chiplottery_get_reward");
}

void SlotsChipLotteryModel::MarkUsedUp()
{
	// Brings DrawsLeft to 0 without another request; the info event makes the views show it.
	offer.drawsToday = offer.drawsADay;
	EventCenter::Trigger("evt_chiplottery_get_info");
}

bool SlotsChipLotteryModel::IsVipHighEnough() { return Me::vip().level >= access.vip_limit; }

void SlotsChipLotteryModel::SetBetPower(int steps)
{
	const vector<int64_t> &bets = offer.betScope;
	if(bets.empty())
		return;
	const int count = int(bets.size());
	// A bet that is not in the list gives the index `count`, which the remainder turns into 0, the
	// first bet.
	const int chosen = int(ranges::find(bets, offer.bet) - bets.begin()) % count;
	// Adding count keeps the index from going negative: with three bets, one step down from 0
	// gives (0 - 1 + 3) % 3 = 2, and one up from 2 gives 6 % 3 = 0.
	SetBetChipIndex(bets[(chosen + steps + count) % count]);
}

void SlotsChipLotteryModel::SetBetChipIndex(int64_t bet)
{
	// Without any bets the chosen one is 0.
	const int64_t first = offer.betScope.empty() ? 0 : offer.betScope[0];
	offer.bet = ranges::count(offer.betScope, bet) ? bet : first;
	EventCenter::Trigger("evt_chiplottery_bet_changed");
}

REFLECT(SlotsChipLotteryModel, Shared)
{
	STATICS(SetBetPowerUp, SetBetPowerDown);
	STATICS_OF(access, open_flag, vip_limit);
	STATIC_AS(lotteryCount, offer, drawsToday);
	STATIC_AS(lotteryCountLimit, offer, drawsADay);
	STATIC_AS(betChip, offer, bet);
	// For the checks in sandbox/messages.
	AddStatic("PrizeCount", +[] { return SlotsChipLotteryModel::offer().prizes.size(); });
	AddStatic("StarCount", +[] { return SlotsChipLotteryModel::offer().winners.size(); });
	AddStatic("WonCell", +[] { return SlotsChipLotteryModel::drawn().prize.idx; });
}
}
