#pragma once

#include "CorsairMessages.h"
#include "client/core/ItemId.h"
#include "client/core/PerPlayer.h"
#include "client/core/TimeLeft.h"
#include "engine/core/Vec.h"

namespace Rivu {
// The island on which the player is.
struct CorsairIsland {
	// The kind of each place; CorsairMap::PIRATE where the pirate stands.
	SharedList<int> map{std::vector<int>(CorsairMap::NODES)};
	// How far the player has come.
	int mission = 0, level = 0;
	// The player's place.
	int pos = 0;
	// Until the game ends.
	TimeLeft leftSeconds;
	float score = 0;
	int64_t totalGain = 0;
	SharedList<int64_t> levelGains = nullptr;
};

// The player's last move, from one place to another.
struct CorsairStep {
	int prePos = 0, nextPos = 0, moveType = 0;
	Vec2 dir;
};

// The hunt for the pirate who blocks the way. An attack only changes `leftBlood`: all else is as the server last sent it.
struct CorsairHunt {
	// Whether the last pirate is beaten.
	bool isOver = false;
	// The pirate's life points at first, and those that are left.
	int64_t totalBlood = 10000, leftBlood = 10000;
	// When the hunt began.
	int64_t startTs = 100000;
	// Until the pirate escapes.
	TimeLeft leftSeconds;
	// The player's hits in this hunt.
	int hitTimes = 0;
	// The pirate, as the server describes it.
	int type = 0, round = 0;
};

// The player's last attack on the pirate.
struct CorsairHit {
	int attackType = 0;
	// Sum of both hits for a double hit.
	int64_t hitValue = 0;
	bool isDouble = false;
};

// The task of the day, and its reward.
struct CorsairDailyTask {
	int totalCount = 10;
	// How much of the task is done.
	int dayUseCount = 10;
	// Whether the player has claimed the reward.
	bool alreadyGet = true;
	// Until the next day's task.
	TimeLeft leftSeconds;
	Obj<MsgCommonItem> item = New<MsgCommonItem>();
};

// The corsair game, for the scripts that show it. They know each value by the name that REFLECT gives it.
struct GameCorsairData : Shared {
	// Every attack and nearly every move takes a compass.
	static constexpr int itemId = ItemId::COMPASS;

	// The picture of a reward, for the scripts.
	static Text GetRewardIcon(const Obj<MsgCommonItem> &item);
	static void Apply(const CorsairMap &msg);
	static void Apply(const CorsairMove &msg);
	static void Apply(const CorsairPirate &pirate);
	static void Apply(const CorsairHuntingAttack &msg);
	static void Apply(const CorsairNotifyItem &msg) { compasses = msg; }
	static void Apply(const CorsairNotifyDailyReward &msg);
	static void Apply(const CorsairGetDailyReward &msg);
	// For the checks in sandbox/messages.
	static int RewardCount() { return rewardItems.Size(); }

	static inline PerPlayer<CorsairIsland, GameCorsairData> island;
	static inline PerPlayer<CorsairStep, GameCorsairData> lastStep;
	static inline PerPlayer<CorsairHunt, GameCorsairData> hunt;
	static inline PerPlayer<CorsairHit, GameCorsairData> lastHit;
	static inline PerPlayer<CorsairDailyTask, GameCorsairData> dailyTask;
	// The player's compasses, and those that the last fish has dropped.
	static inline PerPlayer<CorsairNotifyItem, GameCorsairData> compasses = CorsairNotifyItem{.itemTotalCount = 10};

private:
	// The rewards of the player's last action.
	static inline PerPlayer<CommonItems> rewardItems;
};
}
