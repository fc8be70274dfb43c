#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "TimeLeft.h"

namespace Rivu {
// How a season has ended.
struct SeasonResult {
	bool CanGetReward = false;
	// It was told at the next visit.
	bool isLastDoneInfo = false;
	int32_t type = 1, seasonVersion = 0;
	Json doneRankList, selfDoneRankInfo;

	int32_t Rank() const;
};

// A season of the ranked contest, as the server last told it: what the player has collected, his place, and how far he is
// from the next reward. Its end is told here, whoever shows the time.
class Competitiondata : public Shared {
public:
	enum Status { UNKNOWN, STATUS_OPEN, STATUS_UN_OPEN };
	static constexpr const char *GET_BASE_INFO = "competition_get_base_info", *GET_RANK_INFO = "competition_get_rank_info",
		*UPDATE_RANK_INFO = "competition_update_rank_info", *CD_TIME_OVER = "cd_time_over", *ACTIVITY_OVER = "ZHENZHU_ACTIVITY_OVER",
		*GET_DONE_INFO = "competition_get_done_info", *GET_FINISH_RANK_REWARD = "competition_get_finish_rank_reward", *GET_REWARD_FAIL = "competition_get_reward_fail",
		*GET_RULE_INFO = "competition_get_rule_info", *CLOSE_RANK_WND = "competition_close_rank_wnd", *SHOW_CUSTOM_REWARD_INFO = "show_custom_reward_info",
		*FLY_ON_POS_EVT = "competition_drop_fly_on_pos";
	static constexpr const char *SOUND_DROP_ITEM = "activity_competition_drop_item", *SOUND_CHEST_OPEN = "activity_competition_chest_open",
		*SOUND_CHEST_ITEM = "activity_competition_reward_item", *SOUND_DROP_BOX = "activity_competition_chest_drop",
		*SOUND_SETTLEMENT = "activity_competition_settlement", *SOUND_MAIN_WND = "activity_competition_window_flip";

	// Whether this player takes part, where he is now.
	static bool isCanShowByGameLogic();
	// With his cannon he gets a seat where fish drop what is collected.
	static bool CanCollectAtTables();
	static bool isCanShowRank() { return curCnt >= showRankCnt; }
	// He has another place than when he last saw the list.
	static bool CanShowRankAnim() { return isCanShowRank() && oldRank > 0 && curRank > 0 && oldRank != curRank; }
	static bool CanGetTaskReward() { return progress >= progressTarget && getRewardYet < rewardCnt; }
	// Once a season: he has just made it onto the list.
	static bool CanAutoShowRank();

	static void parseBaseInfo(const Json &result);
	static void parseRankInfo(const Json &res);
	static void parseDoneInfo(const Json &res, bool isLast);
	static void parseRuleInfo(const Json &res);
	// There is no season.
	static void Close();
	// So many things have reached the cup. The server tells the same a moment later.
	static void Collect(int32_t count);

	static Text GetPrefabBundleType() { return "ui_competition_new"; }
	// What a season of that type is about, as a picture and as a word.
	static Text PropIcon(int32_t type);
	static Text PropName(int32_t type);
	// How the keys of its texts end.
	static Text TypeKey(int32_t type);
	// Of three chests, by the place.
	static int GetBoxId(int32_t rank) { return rank < 4 ? 1 : rank < 8 ? 2 : 3; }

	static inline PerPlayer<int32_t> status = UNKNOWN;
	static inline PerPlayer<int64_t> userId = 0;
	// The place: when the list was last open, and now.
	static inline PerPlayer<int32_t> oldRank = -1, curRank = 0;
	static inline PerPlayer<int32_t> curCnt = 0, showRankCnt = -1;
	static inline PerPlayer<TimeLeft> leftSeconds;
	static inline PerPlayer<int32_t> userLevelLimit = 100;
	static inline PerPlayer<int32_t> seasonVersion = 0;
	// Of what is collected: 1 lucky bags, 2 tomatoes, 3 carambolas, 4 pearls, or what a holiday has in their place.
	static inline PerPlayer<int32_t> type = 1;
	static inline PerPlayer<float> progress = 0, progressTarget = 0;
	static inline PerPlayer<int32_t> refreshInter = 100, rewardCnt = 8, getRewardYet = 0;
	static inline PerPlayer<Text> rankTableId, rankGroupId, rankInstanceId;
	static inline PerPlayer<Json> rankList, selfRankInfo, taskReward, finalReward, finalRewardsInMainUi, ruleInfo;
	static inline PerPlayer<SeasonResult> done;
	// What is in the chest that was won, while it is still closed.
	static inline PerPlayer<Rewards> boxGift;
	// What has just been collected may have led onto the list; that opens it.
	static inline PerPlayer<bool> isBaseInfoForDropOnPos = false, isAutoShowRank = false;

private:
	static void ReadProgress(const Json &in);
	static void updateRedPointStatus();
};
}
