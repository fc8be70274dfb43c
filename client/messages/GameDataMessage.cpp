#include "GameDataMessage.h"

#include "CrystalsAsOne.h"
#include "ItemId.h"
#include "Items.h"
#include "MessageReading.h"

using namespace std;

namespace Rivu {
void GameData::CardBookSendCardInfo::Read(const Json &in)
{
	READ(in, send_open_state);
	ReadMember(in, "product_descs", productDescs);
}

void GameData::HighVipBack::RewardItem::Read(const Json &in)
{
	READ(in, count);
	itemId = Config::GetItemId(in.At("name").ToText());
}

void GameData::HighVipBack::Read(const Json &in)
{
	READ(in, uidType, is_login_first, leftSeconds, dayIndex);
	for(int day = 1; day <= DAYS; ++day) {
		ReadRequiredMember(in.At("days"), to_string(day), days[day]);
		ReadRequiredMember(in.At("rewards"), to_string(day), rewards[day]);
		for(RewardItem &item : rewards[day]) {
			if(ItemId::IsCrystal(item.itemId) || item.itemId == ItemId::CRYSTAL_RAW)
				item.itemId = ItemId::CRYSTALS;
		}
		KeepFirstCrystals(rewards[day], [](const RewardItem &item) { return item.itemId == ItemId::CRYSTALS; });
	}
}

void GameData::GData::Read(const Json &in)
{
	READ(in, nowServerTime);
	ReadFishGame(in);
	ReadHall(in);
	ReadSlots(in);
	ReadUnused(in);
}

void GameData::GData::ReadFishGame(const Json &in)
{
	READ(in, exp, level, userGuideStep, isNewYearCheckInOpen, achievement_open);
	ReadMember(in, "new_exp", newExp);
	ReadMember(in, "new_total_exp", newTotalExp);
	ReadMember(in, "new_level", newLevel);

	READ(in, gunLevel, gunCrgId, dressWing, isNewWeaponForgeOpen);
	ReadMember(in, "rareGunIds", rareGunLists);
	ReadMember(in, "rareGunLevelInfo", rareGunDict);

	READ(in, lotteryFishNum, lotteryPool);

	READ(in, artifact_detail);
	ReadMember(in, "artifact", curUseArtifact);
}

void GameData::GData::ReadHall(const Json &in)
{
	READ(in, menuWords, checkIn, penny, fishFirst, autoHallNotice, push, memberCardAddRatio);
	READ(in, isShowLotteryPool, laserSaleStatus, show_troy, show_ad_video);

	READ(in, tradeStatus, trade_vip_limit, present_limit_items);
	ReadMember(in, "sell_items", sellLists);
}

void GameData::GData::ReadSlots(const Json &in)
{
	READ(in, sfq_novice_guide, piggy_bank, popup_setting, slots_rank_control, store_deal, fruit_match_show);
	ReadMember(in, "user_level_info", slotsUserLevel);
	ReadMember(in, "free_coin_info", freeCoinInfo);
	ReadMember(in, "slot_new_user", slotNewUserInfo);
	ReadMember(in, "slots_login_reward", slotsLoginReward);
	ReadMember(in, "slot_chip_lottery", slotsChipLottery);

	ReadMember(in, "got_five_star_praise_reward", five_star_praise_reward);
	ReadMember(in, "theme_is_open", isShowCaiquan);
	ReadMember(in, "slots_seven_days_gift", isShowFirstActivate);
	ReadMember(in, "attention_reward", fanpageState);
	ReadMember(in, "slots_first_blood", slotsFirstBlood);
	ReadMember(in, "s_accumulate_charge", isAccumulateChargeSkinType);

	READ(in, lastlogin, spin_count_total, daily_login_times);

	ReadMember(in, "push_reward_is_claim", pushRewardIsClaim);
	ReadMember(in, "push_open_flag", pushOpenFlag);
}

void GameData::GData::ReadUnused(const Json &in)
{
	// Sharing and friends.
	READ(in, shareInfo, sharePointIds, jjjShare, signShare, BIShareState, newshareCount, curDayShareCount, isnewshare);
	READ(in, wx_share_multi_boss, wx_share_multi_caishen, unionId, canChatWithFriends);

	// The account.
	READ(in, headUrl, authType, gzh, nslogin, game_adult, new_certification, certificationStatus);
	READ(in, login_auth_tip, recharge_auth_tip, login_out_show, newVersionNotify, zw_customer_service);

	// Offers and gifts.
	READ(in, firstRecharge, limitTimeInfo, memCard, isConchStore, newFreeGold, newUser3GiftDays, isShowGrowUPFund);
	READ(in, hasGotEveryDayReward, isRewardedWeekGift, canGetComeBackReward, hasLoginFromMyCollectGames);
	ReadMember(in, "high_vip_come_back_info", highVipBack);

	// Card books and lotteries.
	READ(in, card_book_icon, card_book_season_open, is_show_cardbook_reward_in_lottery_task);
	READ(in, conch_lottery_icon, luckyTurntableTimes);
	ReadMember(in, "card_book_send_card_info", shopSendCardInfo);

	// Guides.
	READ(in, isShowGuideFlow, isNeedNewUserGuide, is_need_new_user_guide, is_need_lottery_guide, novice_activity_flag);

	// Events.
	READ(in, isShowTravel, isShowTravelAll, isShowMap, unLockMap, isShowCmtbMatch, bigNianType, activityCheckin, defFood, foods);

	// Levels and relics.
	READ(in, openUserUpgrade, master_point, betTimes, gain, artifact, artifactAddUp, pieceCnt, pieceAddUp);
}
}
