#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "TimeLeft.h"

namespace Rivu {
// The result of a finished season.
struct SeasonResult {
	bool CanGetReward = false;
	// The season ended before this login.
	bool isLastDoneInfo = false;
	int32_t type = 1, seasonVersion = 0;
	Json doneRankList, selfDoneRankInfo;

	int32_t Rank() const;
};

// The present season of the ranked contest, from the server's last messages: the player's items, rank, and progress
// to the next reward. Also raises the event at the season's end.
class Competitiondata : public Shared {
public:
	enum Status { UNKNOWN, STATUS_OPEN, STATUS_UN_OPEN };
	static constexpr const char *GET_BASE_INFO = "competition_get_base_info", *GET_RANK_INFO = "competition_get_rank_info",
								*UPDATE_RANK_INFO = "competition_update_rank_info", *CD_TIME_OVER = "cd_time_over",
								*ACTIVITY_OVER = "ZHENZHU_ACTIVITY_OVER", *GET_DONE_INFO = "competition_get_done_info",
								*GET_FINISH_RANK_REWARD = "competition_get_finish_rank_reward",
								*GET_REWARD_FAIL = "competition_get_reward_fail", *GET_RULE_INFO = "competition_get_rule_info",
								*CLOSE_RANK_WND = "competition_close_rank_wnd", *SHOW_CUSTOM_REWARD_INFO = "show_custom_reward_info",
								*FLY_ON_POS_EVT = "competition_drop_fly_on_pos";
	static constexpr const char *SOUND_DROP_ITEM = "activity_competition_drop_item", *SOUND_CHEST_OPEN = "activity_competition_chest_open",
								*SOUND_CHEST_ITEM = "activity_competition_reward_item", *SOUND_DROP_BOX = "activity_competition_chest_drop",
								*SOUND_SETTLEMENT = "activity_competition_settlement", *SOUND_MAIN_WND = "activity_competition_window_flip";

	// Whether the player can take part in the present scene.
	static bool isCanShowByGameLogic();
	// Whether the player's cannon gives access to the tables where fish drop the season's items.
	static bool CanCollectAtTables();
	static bool isCanShowRank() { return curCnt >= showRankCnt; }
	// Whether the rank has changed since the ranking was last open.
	static bool CanShowRankAnim() { return isCanShowRank() && oldRank > 0 && curRank > 0 && oldRank != curRank; }
	static bool CanGetTaskReward() { return progress >= progressTarget && getRewardYet < rewardCnt; }
	// True once a season, when the player first enters the ranking.
	static bool CanAutoShowRank();

	static void parseBaseInfo(const Json &result);
	static void parseRankInfo(const Json &res);
	static void parseDoneInfo(const Json &res, bool isLast);
	static void parseRuleInfo(const Json &res);
	// Call this when no season runs.
	static void Close();
	// Counts items that have reached the button, before the server confirms them.
	static void Collect(int32_t count);

	static Text GetPrefabBundleType() { return "ui_competition_new"; }
	// The picture and the name of that season's items.
	static Text PropIcon(int32_t type);
	static Text PropName(int32_t type);
	// The suffix of the season's text keys.
	static Text TypeKey(int32_t type);
	// One of three chests, by rank.
	static int GetBoxId(int32_t rank) { return rank < 4 ? 1 : rank < 8 ? 2 : 3; }

	static inline PerPlayer<int32_t> status = UNKNOWN;
	static inline PerPlayer<int64_t> userId = 0;
	// The rank when the ranking was last open, and the present one.
	static inline PerPlayer<int32_t> oldRank = -1, curRank = 0;
	static inline PerPlayer<int32_t> curCnt = 0, showRankCnt = -1;
	static inline PerPlayer<TimeLeft> leftSeconds;
	static inline PerPlayer<int32_t> userLevelLimit = 100;
	static inline PerPlayer<int32_t> seasonVersion = 0;
	// The kind of items: 1 lucky bags, 2 tomatoes, 3 carambolas, 4 pearls or a holiday's own item.
	static inline PerPlayer<int32_t> type = 1;
	static inline PerPlayer<float> progress = 0, progressTarget = 0;
	static inline PerPlayer<int32_t> refreshInter = 100, rewardCnt = 8, getRewardYet = 0;
	static inline PerPlayer<Text> rankTableId, rankGroupId, rankInstanceId;
	static inline PerPlayer<Json> rankList, selfRankInfo, taskReward, finalReward, finalRewardsInMainUi, ruleInfo;
	static inline PerPlayer<SeasonResult> done;
	// The content of the chest that the player has won and not opened.
	static inline PerPlayer<Rewards> boxGift;
	// isBaseInfoForDropOnPos: new items may bring the player into the ranking, which then opens. isAutoShowRank: it has opened this way.
	static inline PerPlayer<bool> isBaseInfoForDropOnPos = false, isAutoShowRank = false;

private:
	static void ReadProgress(const Json &in);
	static void updateRedPointStatus();
};
}
