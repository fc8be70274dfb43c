#pragma once

#include "MsgGiftItem.h"
#include "TimeLeft.h"

namespace Rivu {
// How a season has ended.
struct SeasonResult {
	bool CanGetReward = false;
	// It was told at the next visit.
	bool isLastDoneInfo = false;
	int32_t type = 1, seasonVersion = 0;
	Json doneRankList, selfDoneRankInfo;
};

// A season of the ranked contest, as the server last told it: what the player has collected, his place, and how far he is
// from the next reward.
class Competitiondata : public Shared {
public:
	enum Status { UNKNOWN, STATUS_OPEN, STATUS_UN_OPEN };
	static constexpr const char *GET_BASE_INFO = "competition_get_base_info", *GET_RANK_INFO = "competition_get_rank_info",
		*UPDATE_RANK_INFO = "competition_update_rank_info", *CD_TIME_OVER = "cd_time_over", *ACTIVITY_OVER = "ZHENZHU_ACTIVITY_OVER",
		*GET_DONE_INFO = "competition_get_done_info", *GET_FINISH_RANK_REWARD = "competition_get_finish_rank_reward", *GET_REWARD_FAIL = "competition_get_reward_fail",
		*FLY_ON_POS_EVT = "competition_drop_fly_on_pos";

	// Whether this player takes part, where he is now.
	static bool isCanShowByGameLogic();
	static bool isCanShowRank() { return curCnt >= showRankCnt; }
	static bool CanGetTaskReward() { return progress >= progressTarget && getRewardYet < rewardCnt; }
	// True when it is the season that was told before.
	static bool isStartNewSeason() { return std::exchange(oldSeasonVersion, seasonVersion) == seasonVersion; }

	static void parseBaseInfo(const Json &result);
	static void parseRankInfo(const Json &res);
	static void parseDoneInfo(const Json &res, bool isLast);
	// Its time is over.
	static void End();
	// There is no season.
	static void Close();
	// By the season's look.
	static Text GetPrefabBundleType() { return "ui_competition_new"; }
	// What a season of that type is about.
	static Text PropIcon(int32_t type);
	// Of three chests, by the place.
	static int GetBoxId(int32_t rank) { return rank < 4 ? 1 : rank < 8 ? 2 : 3; }

	static inline int32_t status = UNKNOWN;
	static inline int64_t userId = 0;
	static inline int32_t curCnt = 0, oldRank = -1, curRank = 0, showRankCnt = -1;
	static inline TimeLeft leftSeconds;
	static inline int32_t userLevelLimit = 100;
	static inline int32_t seasonVersion = 0, oldSeasonVersion = 0;
	// Of what is collected: 1 lucky bags, 2 tomatoes, 3 carambolas, 4 pearls.
	static inline int32_t type = 1;
	static inline float progress = 0, progressTarget = 0;
	static inline int32_t refreshInter = 100, rewardCnt = 8, getRewardYet = 0;
	static inline Text rankTableId, rankGroupId, rankInstanceId;
	static inline Json rankList, selfRankInfo, taskReward, finalReward, finalRewardsInMainUi;
	static inline SeasonResult done;
	// All that the last season has paid, while its chest is still closed.
	static inline Rewards boxGift;
	// Its window is open.
	static inline bool showRankUI = false;

private:
	static void ReadProgress(const Json &in);
	static void updateRedPointStatus();
};

// What the client asks of the contest. The answers go into the data.
struct Competitioncmd : Shared {
	// Not in the last seconds of a season: its end is asked for then.
	static void getBaseInfo();
	static void getRankInfo();
	static void getTaskReward();
	static void getDoneInfo();
	static void getLastDoneInfo();
	static void getLastRankPop();
	// Of the season whose result was told.
	static void getFinishReward();
};
}
