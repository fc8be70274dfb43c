#pragma once

#include "BoardMessages.h"
#include "ItemId.h"
#include "PerPlayer.h"
#include "Vec.h"

namespace Rivu {
// The corsair game's islands, for the scripts that show them: the player's position, the pirate there, and the player's last
// action.
struct GameCorsairData : Shared {
	// Every attack and nearly every move takes a compass.
	static constexpr int32_t itemId = ItemId::COMPASS;

	static Text GetRewardIcon(const MsgCommonItem &item);
	static void Apply(const CorsairMap &msg);
	static void Apply(const CorsairMove &msg);
	static void Apply(const CorsairPirate &pirate);
	static void Apply(const CorsairHuntingAttack &msg);
	static void Apply(const CorsairNotifyItem &msg);
	static void Apply(const CorsairNotifyDailyReward &msg);
	static void Apply(const CorsairGetDailyReward &msg);
	// For the checks in sandbox/messages.
	static int RewardCount() { return rewardItems.Size(); }

	// The kind of each place on the island; CorsairMap::PIRATE where the pirate stands.
	static inline PerPlayer<List<int32_t>> map = List<int32_t>{std::vector<int32_t>(CorsairMap::NODES)};
	// How far the player has come.
	static inline PerPlayer<int32_t> mission = 0, level = 0;
	// The player's place.
	static inline PerPlayer<int32_t> pos = 0;
	// The last move.
	static inline PerPlayer<int32_t> prePos = 0, nextPos = 0, moveType = 0;
	// Seconds until the game ends.
	static inline PerPlayer<int32_t> leftSeconds = 0;
	static inline PerPlayer<float> score = 0;
	static inline PerPlayer<int64_t> totalGain = 0;
	static inline PerPlayer<List<int64_t>> levelGains = nullptr;
	// The direction of the last move.
	static inline PerPlayer<Vec2> dir;

	// Whether the last pirate is beaten.
	static inline PerPlayer<bool> isOver = false;
	// The pirate's life points at first.
	static inline PerPlayer<int64_t> totalBlood = 10000;
	// The life points that are left.
	static inline PerPlayer<int64_t> leftBlood = 10000;
	// When the hunt for the pirate began.
	static inline PerPlayer<int64_t> startTs = 100000;
	// Seconds until the pirate escapes.
	static inline PerPlayer<int32_t> huntingLeftSeconds = 0;
	// The player's hits in this hunt.
	static inline PerPlayer<int32_t> hitTimes = 0;
	// The pirate, as the server describes it.
	static inline PerPlayer<int32_t> type = 0, round = 0;

	// The player's last attack.
	static inline PerPlayer<int32_t> attackType = 0;
	// Sum of both hits for a double hit.
	static inline PerPlayer<int64_t> hitValue = 0;
	static inline PerPlayer<bool> isDouble = false;

	// The goal of the task of the day.
	static inline PerPlayer<int32_t> dailyRewardTotalCount = 10;
	// How much of that task is done.
	static inline PerPlayer<int32_t> dailyRewardDayUseCount = 10;
	// Whether the player has taken its reward.
	static inline PerPlayer<bool> alreadyGet = true;
	static inline PerPlayer<float> dailyRewardLeftSeconds = 0;
	static inline PerPlayer<Obj<MsgCommonItem>> dailyRewardItem = New<MsgCommonItem>();

	// The player's compasses.
	static inline PerPlayer<int32_t> itemTotalCount = 10;
	// The compasses that the last fish has dropped.
	static inline PerPlayer<int32_t> itemCount = 0;
	// The fish that has dropped them.
	static inline PerPlayer<int32_t> fishId = 0;
	// Whether the player has got these compasses.
	static inline PerPlayer<bool> isGetItem = false;
	// Whether a tip tells the player so.
	static inline PerPlayer<bool> isShowTip = false;

private:
	// The rewards of the player's last action.
	static inline PerPlayer<CommonItems> rewardItems;
};
}
