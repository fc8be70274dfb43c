/*
 * Ties the messages of lotteries and festivals to their names and holds the readers that do more
 * than copy members: they unwrap nested documents, rename keys and turn rewards into lists with
 * table ids. Four of them also change the wallet while they read: WishPoolLottery books item by
 * item, and MoneyTreeDonateMaterial, DuanWuActiveBuy and DuanWuActiveReward go through BookIfPaid.
 * These must be read once for each payment, and the code has to be set before their Read runs,
 * because it decides whether they book.
 */
#include "FestivalMessages.h"

#include "client/core/ItemId.h"
#include "client/messages/ActivityMessages.h"
#include "client/tables/Items.h"

using namespace std;

namespace Rivu {
MESSAGE(MsgSecondAnniversaryLotteryInfo, "game_second_anniversary_lottery_info")
MESSAGE(MsgSecondAnniversaryLotteryBuyEgg, "game_second_anniversary_buy_egg")
MESSAGE(MsgSecondAnniversaryLotteryRanking, "game_second_anniversary_lottery_ranking")
MESSAGE(MsgSecondAnniversaryLotteryReward, "game_second_anniversary_lottery_reward")
MESSAGE(MsgLuckyTurnTable, "game_lucky_turntable_lottery")
MESSAGE(MsgNewYearRechargeReward, "game_new_year_recharge_reward")
MESSAGE(MsgGreetSigin, "user_newUser3GiftInfo")
MESSAGE(MsgGreetReward, "user_newUser3Gift")
MESSAGE(MsgMoneyTreeDonateChip, "game_mt_donate_money")
MESSAGE(MsgMoneyTreeDonateMaterial, "game_mt_donate_material")
MESSAGE(MsgMoneyTreeDonateMaterialFree, "game_mt_donate_material_free")
MESSAGE(MsgMoneyTreeHuanquList, "game_mt_huanqu_list")
MESSAGE(MsgMoneyTreeHuanquReward, "game_mt_huanqu")
MESSAGE(MsgMoneyTreeRank, "game_mt_get_pastrank")
MESSAGE(MsgMoneyTreeTotal, "game_mt_get_total")
MESSAGE(MsgMoneyCatInfo, "game_money_cat_act_info")
MESSAGE(MsgMoneyCatLotteryList, "game_money_cat_lottery_list")
MESSAGE(MsgMoneyCatRewardList, "game_money_cat_reward_list")
MESSAGE(MsgChristmasBuyYuBi, "game_egg_act_buy_yubi")
MESSAGE(MsgChristmasEggActInfo, "game_egg_active_info")
MESSAGE(MsgChristmasEggGetReward, "game_egg_act_get_reward")
MESSAGE(MsgChristmasEggLevelUp, "game_egg_act_levelup")
MESSAGE(MsgChristmasEggLottery, "game_egg_act_lottery")
MESSAGE(MsgChristmasLoginReward, "game_egg_active_reward")
MESSAGE(MsgChristmasScoreRank, "game_egg_act_score_rank")
MESSAGE(MsgDuanWuActiveBuy, "game_duanwu_buy_super_box")
MESSAGE(MsgDuanWuActiveInfo, "game_duanwu_active_info")
MESSAGE(MsgDuanWuActiveLottery, "game_duanwu_lottery")
MESSAGE(MsgDuanWuActiveReward, "game_duanwu_active_reward")
MESSAGE(MsgDuanWuSuperList, "game_duanwu_super_reward_list")

namespace {
	// Returns a list with the first entry alone.
	Json OnlyFirst(const Json &list)
	{
		// The result is still a list, so callers can pass it to ReadRewards or loop over it. An
		// empty list gives an empty one back.
		Json first = Json::Array();
		if(list.Size())
			first.Append(list.At(0));
		return first;
	}

	// Pages only show these rewards, so they are booked here, unless the server has refused.
	Rewards BookIfPaid(int32_t code, const Json &from) { return code ? ReadRewards(from) : ReadAndBookRewards(from); }
}

void MsgHappyTycoon::Read(const Json &msg)
{
	// With a "result", head and info both lie inside it. Without one the whole document is the
	// info, and the head keeps its defaults, so the code stays 0.
	if(Json result = msg.At("result")) {
		ReadHead(result);
		READ_REQUIRED(result, info);
	}
	else
		ReadValue(msg, info);
}

void HappyGetHappyScore::Read(const Json &in)
{
	// The keys lack the ending of the fields, so each is named by hand.
	ReadRequiredMember(in, "catch", catchDict);
	ReadRequiredMember(in, "arena", arenaDict);
	ReadRequiredMember(in, "treasure", treasureDict);
	ReadRequiredMember(in, "other", otherDict);
}

void SecondAnniversaryLotteryBuyEgg::Read(const Json &in)
{
	// A refusal is left before anything is demanded of it, and res stays empty.
	if(code)
		return;
	const Json content = RequiredMember(in, "res");
	ReadMember(content, "eggCount", res.eggCount);
	for(const MsgGiftItem &reward : ReadRewards(RequiredMember(content, "rewards"))) {
		if(ItemId::IsItem(reward._id))
			res.rewards.Add(reward);
	}
}

void WishPoolBaseInfo::Read(const Json &in)
{
	Json info = RequiredMember(in, "info");
	// The values of the week have a document of their own inside "info"; both must exist before
	// the fields are read.
	Json week = RequiredMember(info, "week_reward_info");

	ReadMember(info, "wishing_coin_count", wishCoinCount);
	ReadMember(info, "lottery_energy", lotteryEnergy);
	ReadMember(info, "specify_card_id", specifyCardId);
	ReadMember(info, "specify_card_owned", specifyCardOwned);
	ReadMember(info, "specify_card_counter", specifyCardCounter);

	// From here on the values come from the week, not from the info around it.
	ReadMember(week, "week_end_interval", weekEndInterval);
	ReadMember(week, "week_lottery_count", weekLotteryCount);
	ReadRequiredMember(week, "week_lottery_reward_states", weekLotteryRewardStates);
}

void WishPoolHuanquCoin::Read(const Json &in)
{
	for(const Json &item : RequiredMember(in, "res").Items()) {
		// Read in the server's form first, because the name decides the id.
		MsgGrowUpRewardItemData reward;
		ReadValue(item, reward);
		// The pool takes two kinds of coins.
		const int32_t id = reward.name == "user:wishing_coin" ? ItemId::WISHING_COIN : ItemId::CRYSTAL_RAW;
		huanquRewards.Add({id, reward.count, WalletChange::WHEN_SHOWN});
	}
}

void WishPoolLottery::Read(const Json &in)
{
	ReadRequiredMember(in, "reward_index_list", lotteryIndexs);
	vector<MsgGrowUpRewardItemData> rewards;
	// The whole list is read before the loop books its first item, so the wallet is still
	// untouched while entries are being read.
	ReadRequiredMember(in, "rewards", rewards);
	// Books nothing of a message with a mistake.
	for(const MsgGrowUpRewardItemData &reward : rewards) {
		// A refusal lists the same items unbooked, so giftItems alone does not tell whether the
		// player was paid; look at the code.
		const MsgGiftItem gift = reward.ToItem();
		giftItems.Add(code ? gift : MsgGiftItem::Book(gift._id, gift._count));
	}
}

void WishPoolWeekReward::Read(const Json &in)
{
	ReadMember(in, "reward_id", rewardId);
	// Loops over copies, since the count may be changed. An item with a count of 5 is added as 1,
	// while a reward that is no item keeps its 5.
	for(MsgGiftItem reward : ReadRewards(RequiredMember(in, "rewards"))) {
		if(ItemId::IsItem(reward._id)) {
			// Items always come as a single piece.
			reward._count = 1;
		}
		rewards.Add(reward);
	}
}

void NewYearRechargeReward::Read(const Json &in)
{
	rewards = ReadRewards(RequiredMember(in, "reward"));
	Json info = RequiredMember(in, "info");
	ReadMember(info, "Id", info1.Id);
	ReadMember(info, "isopen", info1.isOpen);
	// Kept as a document because both info2 and the pairs of gotReward are read from it.
	tokenInfo = RequiredMember(info, "info");
	ReadValue(tokenInfo, info2);
	// Each entry is a pair: [3, 1] sets the value 1 under the key 3.
	for(const Json &pair : RequiredMember(tokenInfo, "gotReward").Items())
		infos.Set(pair.At(0).As<int32_t>(), pair.At(1).As<int32_t>());
}

void MoneyTreeDonateChip::Read(const Json &in)
{
	READ(in, id);
	// Entries after the first are ignored, and an empty list gives no rewards.
	rewards = ReadRewards(OnlyFirst(RequiredMember(in, "res")));
}

void MoneyTreeDonateMaterial::Read(const Json &in) { giftItems = BookIfPaid(code, RequiredMember(in, "res")); }

void MoneyCatLotteryList::LotteryList::Read(const Json &in)
{
	// A member that is null stands for a drawn number.
	if(in.Has("numberA"))
		numberA = 0;
	// Must come after the 0 is set, or that 0 would overwrite a number that was drawn. Without the
	// member, numberA keeps its -1.
	READ(in, numberOfPeriods, numberA, payedUserCnt);
	READ_REQUIRED(in, rankList, myLotteryInfo);
}

// Items have the server's ids, coins and diamonds their names.
void ChristmasEggGetReward::Read(const Json &in)
{
	READ(in, eggIndex);
	// The loop runs once at most, because the list was cut to its first entry.
	for(const Json &item : OnlyFirst(RequiredMember(in, "rewards")).Items()) {
		Text type, kindId;
		int64_t count = 0;
		READ(item, type, kindId, count);
		// Any other type gets the id 0 but is still added.
		int32_t id = type == "item" || type == "asset" ? Config::GetItemId(kindId) : 0;
		rewards.Add({id, count, WalletChange::WHEN_SHOWN});
	}
}

void ChristmasLoginReward::Read(const Json &in)
{
	READ(in, actId);
	rewards = ReadRewards(OnlyFirst(RequiredMember(in, "reward")));
}

void DuanWuActiveInfo::Read(const Json &in)
{
	Json info = RequiredMember(RequiredMember(in, "info"), "info");
	READ(info, vipLevel, endTime, hasGotVipBox, boxCount);
	// Named by hand because the field has one letter more than the key.
	ReadMember(info, "startTime", startTimes);
}

void DuanWuActiveBuy::Read(const Json &in)
{
	Json res = RequiredMember(in, "res");
	READ(res, superBoxCount);
	// The code decides here: with 0 the rewards are booked and recorded for a show, otherwise they
	// are only listed.
	rewards = BookIfPaid(code, res.At("rewards"));
}

void DuanWuActiveReward::Read(const Json &in)
{
	READ(in, actId, zongziType);
	// The reader of both the lottery and the reward message, so both book their rewards.
	rewards = BookIfPaid(code, RequiredMember(in, "reward"));
}
}
