/*
 * Holds plain values that one call of the outer Read fills from a JSON object, with a nested
 * struct for each member that is an object itself. Most field names double as the keys of the
 * message, since READ derives the key from the name; renaming such a field changes what is read.
 * Where a field has a name of its own, the source file spells out the key. The nested types can
 * also be read alone, because each has its own Read.
 */
#pragma once

#include "client/net/MsgBase.h"

namespace Rivu {
// The part of "game_data" for features that the game no longer has. The server still sends it. Only scripts' messages use a type of it:
// HighVipBack.
struct RetiredGameData {
	struct FirstRecharge {
		bool isFirstRecharged = false;
		int reward = 0;
		void Read(const Json &in) { READ(in, isFirstRecharged, reward); }
	};

	struct ShareInfo {
		int cj = 0, dns = 0, dnsup = 0;
		int dtfx = 0, fxzl = 0, hdfx = 0;
		int hfs = 0, hyyq = 0;
		int jjc = 0, xns = 0;
		void Read(const Json &in) { READ(in, cj, dns, dnsup, dtfx, fxzl, hdfx, hfs, hyyq, jjc, xns); }
	};

	struct SharePointIds {
		Text cjfx, djfx, hbfx, hdfx, hyyq, hyzh, jjj, jjjgg, scfx, scgg, sign, signgg, sjfx, sjgg, sscs, sslx, table;

		void Read(const Json &in)
		{
			READ(in, cjfx, djfx, hbfx, hdfx, hyyq, hyzh, jjj, jjjgg, scfx, scgg, sign, signgg, sjfx, sjgg, sscs, sslx, table);
		}
	};

	struct LimitTimeInfo {
		Text startTime, endTime;
		void Read(const Json &in) { READ(in, startTime, endTime); }
	};

	// One shape for two members of the message, `jjjShare` and `signShare`.
	struct ShareConfig {
		int code = 0, count = 0, needShareGroup = 0;
		void Read(const Json &in) { READ(in, code, count, needShareGroup); }
	};

	struct CardBookSendCardInfo {
		int send_open_state = 0;
		// Read from the key "product_descs", unlike its neighbour, whose name is the key.
		Map<Text, Text> productDescs;
		void Read(const Json &in);
	};

	// Rewards for returning players of a high VIP level, day by day.
	struct HighVipBack {
		struct DayInfo {
			Text day;
			int value = 0, state = 0;
			void Read(const Json &in) { READ(in, day, value, state); }
		};

		struct RewardItem {
			// `itemId` is not a key of the message: Read looks it up from the member "name".
			// HighVipBack::Read may then replace it by the common id of crystals.
			int itemId = 0, count = 0;
			void Read(const Json &in);
		};

		// Read asks for every day from 1 to this number, in "days" and in "rewards" alike. A
		// higher number makes it ask for keys such as "8" too.
		static constexpr int DAYS = 7;
		int uidType = 0, is_login_first = 0;
		int leftSeconds = 0, dayIndex = 0;
		// By day number, from 1 to DAYS.
		std::map<int, DayInfo> days;
		// By the same day numbers. After Read a day has at most one entry of crystals, with the
		// count of the first one that came.
		std::map<int, std::vector<RewardItem>> rewards;
		void Read(const Json &in);
	};

	// Sharing and friends.
	ShareInfo shareInfo;
	SharePointIds sharePointIds;
	ShareConfig jjjShare, signShare;
	// A text, although `newshareCount` below is a number.
	Text curDayShareCount;
	int BIShareState = 0, newshareCount = 0, wx_share_multi_boss = 0;
	int wx_share_multi_caishen = 0, unionId = 0;
	bool isnewshare = false, canChatWithFriends = false;

	// The account.
	Text headUrl, newVersionNotify;
	int authType = 0, gzh = 0, nslogin = 0;
	int game_adult = 0, new_certification = 0;
	int login_auth_tip = 0, recharge_auth_tip = 0;
	int login_out_show = 0, zw_customer_service = 0;
	bool certificationStatus = false;

	// Offers and gifts.
	FirstRecharge firstRecharge;
	LimitTimeInfo limitTimeInfo;
	// Comes under the key "high_vip_come_back_info".
	HighVipBack highVipBack;
	int memCard = 0, isConchStore = 0, newUser3GiftDays = 0;
	int64_t newFreeGold = 0;
	bool isShowGrowUPFund = false, hasGotEveryDayReward = false;
	bool isRewardedWeekGift = false, canGetComeBackReward = false;
	bool hasLoginFromMyCollectGames = false;

	// Card books and lotteries.
	CardBookSendCardInfo shopSendCardInfo;
	// The last of these flags starts at 1, so it counts as set before anything is read, unlike the
	// two before it.
	int card_book_icon = 0, card_book_season_open = 0, is_show_cardbook_reward_in_lottery_task = 1;
	int conch_lottery_icon = 0, luckyTurntableTimes = 0;

	// Guides.
	bool isShowGuideFlow = false, isNeedNewUserGuide = false;
	int is_need_new_user_guide = 0, is_need_lottery_guide = 0, novice_activity_flag = 0;

	// Events.
	int isShowTravel = 0, isShowTravelAll = 0, isShowMap = 0;
	int unLockMap = 0, isShowCmtbMatch = 0;
	int bigNianType = 0, activityCheckin = 0, defFood = 0;
	// Starts as null; code that uses it before a message has filled it must allow for that.
	Map<Text, int> foods = nullptr;

	// Levels and relics.
	int openUserUpgrade = 0, master_point = 0, betTimes = 0;
	int64_t gain = 0;
	int artifactAddUp = 0;
	int pieceCnt = 0, pieceAddUp = 0;
	// Null at first too, like `foods`.
	SharedList<Text> artifact = nullptr;

	void Read(const Json &in);
};
}
