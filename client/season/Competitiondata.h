#pragma once

#include "SeasonItem.h"
#include "SeasonRank.h"
#include "client/core/PerPlayer.h"
#include "client/core/Raise.h"
#include "client/core/TimeLeft.h"
#include "client/messages/paid/MsgGiftItem.h"

namespace Rivu {
// The result of a finished season.
struct SeasonResult {
	bool CanGetReward = false;
	// The season ended before this login.
	bool isLastDoneInfo = false;
	SeasonItem type = SeasonItem::LUCKY_BAG;
	int seasonVersion = 0;
	std::vector<SeasonRank> doneRankList;
	// None for a player who has not entered the ranking.
	std::optional<SeasonRank> selfDoneRankInfo;

	// 0 without a rank.
	int Rank() const { return selfDoneRankInfo ? selfDoneRankInfo->rank : 0; }
};

// A season, and how far the player has come in it.
struct SeasonStanding {
	void Read(const Json &result);

	int seasonVersion = 0;
	// What it collects.
	SeasonItem type = SeasonItem::LUCKY_BAG;
	TimeLeft leftSeconds;
	// 0 without a rank.
	int curRank = 0;
	// How many items the player has collected, and how many bring the player into the ranking.
	int curCnt = 0, showRankCnt = 0;
	// The rewards of the first rank.
	SeasonRewards finalRewardsInMainUi;
	// The level from which players collect items at machines.
	int userLevelLimit = 100;
};

// The way to the next reward for collected items.
struct SeasonProgress {
	void Read(const Json &in) { READ(in, progress, progressTarget, rankTableId, rankGroupId, rankInstanceId); }

	bool IsReached() const { return progress >= progressTarget; }
	// The part of the way that is done, from 0 to 1.
	float Fraction() const { return progressTarget > 0 ? std::min(progress / progressTarget, 1.f) : 0; }

	// The items collected for the reward, and how many it takes.
	float progress = 0, progressTarget = 0;
	// What the analytics call the ranking.
	Text rankTableId, rankGroupId, rankInstanceId;
};

// The ranking, and the rewards for collected items.
struct SeasonRankInfo {
	void Read(const Json &in);
	// The player has claimed all rewards for collected items.
	bool HasAllRewards() const { return claimedRewards >= rewardCnt; }

	// The rank when the ranking was last open; 0 if it was not open in this season.
	int oldRank = 0;
	// Seconds until an open ranking is requested again.
	int refreshInter = 100;
	// How many rewards a season has for collected items, and how many of them the player has claimed.
	int rewardCnt = 8, claimedRewards = 0;
	// The next reward; null after the last one.
	Obj<SeasonReward> taskReward;
	std::vector<SeasonRank> rankList;
	// None for a player who has not entered the ranking.
	std::optional<SeasonRank> selfRankInfo;
};

// A fish or a spin has dropped items that the season collects.
struct PropsDropped {
	static constexpr const char *EVENT = "show_competition_drop";
	int fishId = 0, count = 0;
	// The server's name of the item; only scripts read it.
	Text item;
};

// The ranked competition, which runs in seasons: the player's items, rank and progress to the next reward in the current one, from the
// server's last messages. Also raises the event at the season's end. Others only read its values.
class Competitiondata : public Shared {
public:
	enum Status : int { UNKNOWN, STATUS_OPEN, STATUS_UN_OPEN };

	// The season's events.
	static constexpr const char *GET_BASE_INFO = "competition_get_base_info";
	static constexpr const char *GET_RANK_INFO = "competition_get_rank_info";
	static constexpr const char *UPDATE_RANK_INFO = "competition_update_rank_info";
	static constexpr const char *CD_TIME_OVER = "cd_time_over";
	static constexpr const char *ACTIVITY_OVER = "ZHENZHU_ACTIVITY_OVER";
	static constexpr const char *GET_DONE_INFO = "competition_get_done_info";
	static constexpr const char *GET_FINISH_RANK_REWARD = "competition_get_finish_rank_reward";
	static constexpr const char *GET_REWARD_FAIL = "competition_get_reward_fail";
	static constexpr const char *GET_RULE_INFO = "competition_get_rule_info";
	static constexpr const char *CLOSE_RANK_WND = "competition_close_rank_wnd";
	static constexpr const char *SHOW_CUSTOM_REWARD_INFO = "show_custom_reward_info";
	static constexpr const char *FLY_ON_POS_EVT = "competition_drop_fly_on_pos";

	static constexpr const char *SOUND_DROP_ITEM = "activity_competition_drop_item";
	static constexpr const char *SOUND_CHEST_OPEN = "activity_competition_chest_open";
	static constexpr const char *SOUND_CHEST_ITEM = "activity_competition_reward_item";
	static constexpr const char *SOUND_DROP_BOX = "activity_competition_chest_drop";
	static constexpr const char *SOUND_SETTLEMENT = "activity_competition_settlement";
	static constexpr const char *SOUND_MAIN_WND = "activity_competition_window_flip";

	// Whether the player can take part in the current scene.
	static bool isCanShowByGameLogic();
	// Whether the player's cannon gives access to the tables where fish drop the season's items.
	static bool CanCollectAtTables();
	static bool isCanShowRank() { return season.curCnt >= season.showRankCnt; }
	// The player's rank; 0 before the player has entered the ranking.
	static int ShownRank() { return isCanShowRank() ? std::max(season.curRank, 0) : 0; }

	// Whether the rank has changed since the ranking was last open.
	static bool CanShowRankAnim() { return ShownRank() && ranking.oldRank > 0 && ranking.oldRank != season.curRank; }
	static bool CanGetTaskReward() { return rewardProgress.IsReached() && !ranking.HasAllRewards(); }
	// Whether the player has entered the ranking, and it has not opened by itself in this season.
	static bool CanAutoShowRank();
	static void MarkAutoShown();

	static void parseBaseInfo(const Json &result);
	static void parseRankInfo(const Json &res);
	enum EndedWhen { IN_THIS_LOGIN, BEFORE_THIS_LOGIN };
	static void parseDoneInfo(const Json &res, EndedWhen endedWhen);
	static void parseRuleInfo(const Json &res);
	// The server knows no season.
	static void SetNotOpen();
	// The season has ended: tells all who show it.
	static void Close();
	// Until the next message, no season is known.
	static void ForgetSeason();
	// A fish or a spin has dropped items: they count at once, also when none of them can be seen to fly.
	static void CountCollected(int count);
	static void MarkRankingClosed() { ranking.oldRank = season.curRank; }
	static void SetBoxGift(const Rewards &content) { boxGift = content; }
	static Rewards TakeBoxGift() { return std::exchange(boxGift.Mutable(), Rewards()); }

	static Text GetPrefabBundleType() { return "ui_competition_new"; }
	// One of three chests, by rank.
	static int GetBoxId(int rank);

	static inline PerPlayer<Status, Competitiondata> status = UNKNOWN;
	static inline PerPlayer<SeasonStanding, Competitiondata> season;
	static inline PerPlayer<SeasonProgress, Competitiondata> rewardProgress;
	static inline PerPlayer<SeasonRankInfo, Competitiondata> ranking;
	// The keys of the rules' texts.
	static inline PerPlayer<std::vector<Text>, Competitiondata> ruleInfo;
	// The last season that has ended, with the player's result.
	static inline PerPlayer<SeasonResult, Competitiondata> endedSeason;
	// The content of the chest that the player has won and not opened.
	static inline PerPlayer<Rewards, Competitiondata> boxGift;

private:
	static void StartClock();
	static void updateRedPointStatus();
};
}
