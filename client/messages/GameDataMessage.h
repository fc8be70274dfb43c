#pragma once

#include "RetiredGameData.h"
#include "client/core/ItemId.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The settings and flags that the server keeps for the player: one message for the hall, one for the fish game.
struct GameData {
	struct MenuWords {
		// How to reach the customer service.
		Text communicate;
		// Sent by the server, but not used here.
		Text cs;
		int cstype = 0, huanqu = 0;
		void Read(const Json &in) { READ(in, communicate, cs, cstype, huanqu); }
	};

	// What only the fish game's message has.
	struct FishData {
		int exp = 0, level = 0;
		int newLevel = 0, userGuideStep = 0;
		int64_t newExp = 0, newTotalExp = 0;
		bool isNewYearCheckInOpen = false;
		// Optional members leave the game as it is when the server does not send them.
		std::optional<bool> achievement_open;

		int gunLevel = 0, gunCrgId = 0;
		ServerItemId dressWing{};
		int isNewWeaponForgeOpen = 0;
		SharedList<int> rareGunLists;
		Map<Text, int> rareGunDict;

		int lotteryFishNum = 0;
		int64_t lotteryPool = 0;

		SharedList<Text> curUseArtifact;
		Map<Text, int> artifact_detail;

		void Read(const Json &in);
	};

	// What only the hall's message has.
	struct HallData {
		MenuWords menuWords;
		int checkIn = 0, penny = 0, fishFirst = 0;
		int autoHallNotice = 0, push = 0, memberCardAddRatio = 0;
		bool isShowLotteryPool = false, laserSaleStatus = false;
		bool show_troy = false, show_ad_video = false;

		int tradeStatus = 0, trade_vip_limit = 4;
		SharedList<int> present_limit_items;
		Map<Text, int> sellLists;

		void Read(const Json &in);
	};

	// The slot machines' part of the hall's message.
	struct SlotsData {
		// Each document is read by the model that it belongs to.
		Json sfq_novice_guide, piggy_bank, slotsUserLevel, freeCoinInfo, slotNewUserInfo, slotsLoginReward, slotsChipLottery, popup_setting;

		std::optional<int> slots_rank_control, five_star_praise_reward, store_deal, isShowCaiquan, isShowFirstActivate;
		std::optional<bool> fanpageState;
		std::optional<Text> fruit_match_show;
		int slotsFirstBlood = 0, isAccumulateChargeSkinType = 0;

		// The previous login on any device, in seconds since 1970.
		Text lastlogin;
		int spin_count_total = 0, daily_login_times = 0;

		int pushRewardIsClaim = 0, pushOpenFlag = 0;

		void Read(const Json &in);
	};

	// The last base is private, so that nobody takes what the server sends for former features.
	struct GData : FishData, HallData, SlotsData, private RetiredGameData {
		double nowServerTime = 0;
		void Read(const Json &in);
	};

	int gameId = 0;
	int64_t userId = 0;
	GData gdata;

	void Read(const Json &in)
	{
		READ(in, gameId, userId);
		READ_REQUIRED(in, gdata);
	}
};
using MsgGameData = Result<GameData>;
}
