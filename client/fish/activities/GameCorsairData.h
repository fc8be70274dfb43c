#pragma once

#include "BoardMessages.h"
#include "ItemId.h"
#include "OnePlayer.h"
#include "Vec.h"

namespace Rivu {
// The corsair's islands, for the scripts that show them: where the player stands, the pirate before him, and what he
// last did there.
struct GameCorsairData : Shared {
	// Every attack and nearly every move takes a compass.
	static constexpr int32_t itemId = ItemId::COMPASS;

	static Text GetRewardIcon(const MsgCommonItem &item);
	static void Take(const CorsairPirate &pirate);
	static int RewardCount() { return rewardItems.Size(); }

	static inline OnePlayer<List<int32_t>> map = List<int32_t>{std::vector<int32_t>(CorsairMap::NODES)};
	static inline OnePlayer<int32_t> mission = 0, level = 0, pos = 0, prePos = 0, nextPos = 0, moveType = 0, leftSeconds = 0;
	static inline OnePlayer<float> score = 0;
	static inline OnePlayer<int64_t> totalGain = 0;
	static inline OnePlayer<List<int64_t>> levelGains = nullptr;
	static inline OnePlayer<Vec2> dir;

	static inline OnePlayer<bool> isOver = false;
	static inline OnePlayer<int64_t> totalBlood = 10000, leftBlood = 10000, startTs = 100000;
	static inline OnePlayer<int32_t> huntingLeftSeconds = 0, hitTimes = 0, type = 0, round = 0;
	static inline OnePlayer<CommonItems> pirateRewardItems;

	static inline OnePlayer<int32_t> attackType = 0;
	// Of a double hit both together.
	static inline OnePlayer<int64_t> hitValue = 0;
	static inline OnePlayer<bool> isDouble = false;
	static inline OnePlayer<CommonItems> rewardItems;

	// The task of the day.
	static inline OnePlayer<int32_t> dailyRewardTotalCount = 10, dailyRewardDayUseCount = 10;
	static inline OnePlayer<bool> alreadyGet = true;
	static inline OnePlayer<float> dailyRewardLeftSeconds = 0;
	static inline OnePlayer<Obj<MsgCommonItem>> dailyRewardItem = New<MsgCommonItem>();

	// The last compass that a fish left, and all that the player has.
	static inline OnePlayer<int32_t> itemTotalCount = 10, itemCount = 0, fishId = 0;
	static inline OnePlayer<bool> isGetItem = false, isShowTip = false;
};
}
