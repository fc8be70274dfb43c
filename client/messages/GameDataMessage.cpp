#include "GameDataMessage.h"

#include "ItemId.h"
#include "Items.h"

using namespace std;

namespace Rivu {
namespace {
	template <class T> void ReadInto(const Json &in, string_view key, optional<T> &field)
	{
		if(const Json *value = in.Find(key); value && *value)
			ReadValue(*value, field.emplace());
	}

	template <class T> void ReadInto(const Json &in, string_view key, Map<Text, T> &field)
	{
		if(Json from = in.At(key); from.IsObject()) {
			field = {};
			for(const auto &[name, value] : from.Members()) {
				T read{};
				ReadValue(value, read);
				field.Set(name, read);
			}
		}
	}

	template <class T> void ReadInto(const Json &in, string_view key, T &field) { ReadMember(in, key, field); }
}

void GameData::CardBookSendCardInfo::Read(const Json &in)
{
	READ(in, send_open_state);
	ReadInto(in, "product_descs", productDescs);
}

void GameData::HighVipBack::RewardItem::Read(const Json &in)
{
	READ(in, count);
	itemId = Config::GetItemId(in.At("name").ToText());
}

// Crystals of all colours count as one item: each day keeps only the first of them.
void GameData::HighVipBack::Read(const Json &in)
{
	READ(in, uidType, is_login_first, leftSeconds, dayIndex);
	for(int day = 1; day <= 7; ++day) {
		ReadRequiredMember(in.At("days"), to_string(day), days[day]);
		ReadRequiredMember(in.At("rewards"), to_string(day), rewards[day]);
		bool hasCrystals = false;
		erase_if(rewards[day], [&](RewardItem &item) {
			if(!ItemId::IsCrystal(item.itemId) && item.itemId != ItemId::CRYSTAL_RAW)
				return false;
			item.itemId = ItemId::CRYSTALS;
			return exchange(hasCrystals, true);
		});
	}
}

void GameData::GData::Read(const Json &in)
{
	READ(in, nowServerTime, exp, level, gunLevel, gunCrgId, dressWing, lotteryFishNum, userGuideStep, isNewWeaponForgeOpen, lotteryPool,
		isNewYearCheckInOpen);
	ReadInto(in, "new_exp", newExp);
	ReadInto(in, "new_total_exp", newTotalExp);
	ReadInto(in, "new_level", newLevel);
	ReadInto(in, "achievement_open", achievement_open);
	ReadInto(in, "rareGunIds", rareGunLists);
	ReadInto(in, "rareGunLevelInfo", rareGunDict);
	ReadInto(in, "artifact", curUseArtifact);
	ReadInto(in, "artifact_detail", artifact_detail);

	READ(in, menuWords, checkIn, penny, fishFirst, autoHallNotice, tradeStatus, trade_vip_limit, push, memberCardAddRatio,
		isShowLotteryPool, laserSaleStatus, show_troy, show_ad_video, present_limit_items);
	ReadInto(in, "sell_items", sellLists);

	READ(in, sfq_novice_guide, piggy_bank, popup_setting, spin_count_total, daily_login_times);
	ReadInto(in, "user_level_info", slotsUserLevel);
	ReadInto(in, "free_coin_info", freeCoinInfo);
	ReadInto(in, "slot_new_user", slotNewUserInfo);
	ReadInto(in, "slots_login_reward", slotsLoginReward);
	ReadInto(in, "slot_chip_lottery", slotsChipLottery);
	ReadInto(in, "slots_rank_control", slots_rank_control);
	ReadInto(in, "got_five_star_praise_reward", five_star_praise_reward);
	ReadInto(in, "store_deal", store_deal);
	ReadInto(in, "theme_is_open", isShowCaiquan);
	ReadInto(in, "slots_seven_days_gift", isShowFirstActivate);
	ReadInto(in, "attention_reward", fanpageState);
	ReadInto(in, "fruit_match_show", fruit_match_show);
	ReadInto(in, "push_reward_is_claim", pushRewardIsClaim);
	ReadInto(in, "push_open_flag", pushOpenFlag);
	ReadInto(in, "slots_first_blood", slotsFirstBlood);
	ReadInto(in, "s_accumulate_charge", isAccumulateChargeSkinType);

	READ(in, firstRecharge, shareInfo, sharePointIds, limitTimeInfo, jjjShare, signShare, artifact);
	ReadInto(in, "card_book_send_card_info", shopSendCardInfo);
	ReadInto(in, "high_vip_come_back_info", highVipBack);
	ReadInto(in, "foods", foods);
	READ(in, memCard, isShowTravel, isShowTravelAll, BIShareState, openUserUpgrade, login_auth_tip, recharge_auth_tip, game_adult,
		new_certification, login_out_show, gzh, authType, bigNianType, activityCheckin, unionId, newFreeGold, nslogin, master_point,
		luckyTurntableTimes, newshareCount, isConchStore, card_book_icon, is_show_cardbook_reward_in_lottery_task, card_book_season_open,
		conch_lottery_icon, isShowCmtbMatch, newUser3GiftDays);
	READ(in, zw_customer_service, is_need_new_user_guide, is_need_lottery_guide, novice_activity_flag, wx_share_multi_boss,
		wx_share_multi_caishen, betTimes, unLockMap, gain, artifactAddUp, pieceCnt, pieceAddUp, defFood, isShowMap, isnewshare,
		certificationStatus, canChatWithFriends, isShowGrowUPFund, isNeedNewUserGuide, hasLoginFromMyCollectGames, hasGotEveryDayReward,
		isRewardedWeekGift, canGetComeBackReward, isShowGuideFlow, headUrl, lastlogin, newVersionNotify, curDayShareCount);
}
}
