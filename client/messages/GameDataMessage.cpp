/*
 * Spreads one flat JSON object over the parts of GameData: GData::Read hands the same object to
 * each base, and each picks out its own keys. READ uses the member's name as the key, so renaming
 * such a member changes what is looked up; ReadMember names the key itself, for members that are
 * called something else.
 */
#include "GameDataMessage.h"

#include "client/net/MessageReading.h"

using namespace std;

namespace Rivu {
void GameData::GData::Read(const Json &in)
{
	READ(in, nowServerTime);
	// The calls are qualified because this Read hides those of the bases.
	FishData::Read(in);
	HallData::Read(in);
	SlotsData::Read(in);
	// The base is private, so users of GData cannot reach what is read here.
	RetiredGameData::Read(in);
}

void GameData::FishData::Read(const Json &in)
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

void GameData::HallData::Read(const Json &in)
{
	READ(in, menuWords, checkIn, penny, fishFirst, autoHallNotice, push, memberCardAddRatio);
	READ(in, isShowLotteryPool, laserSaleStatus, show_troy, show_ad_video);

	READ(in, tradeStatus, trade_vip_limit, present_limit_items);
	ReadMember(in, "sell_items", sellLists);
}

void GameData::SlotsData::Read(const Json &in)
{
	READ(in, sfq_novice_guide, piggy_bank, popup_setting, slots_rank_control, store_deal, fruit_match_show);
	ReadMember(in, "user_level_info", slotsUserLevel);
	ReadMember(in, "free_coin_info", freeCoinInfo);
	ReadMember(in, "slot_new_user", slotNewUserInfo);
	ReadMember(in, "slots_login_reward", slotsLoginReward);
	ReadMember(in, "slot_chip_lottery", slotsChipLottery);

	// Names and types differ here: `isShowCaiquan` and `isShowFirstActivate` hold numbers, while
	// `fanpageState` is a bool.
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
}
