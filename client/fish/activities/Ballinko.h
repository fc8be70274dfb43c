#pragma once

#include "BallinkoMessages.h"
#include "PerPlayer.h"
#include "Wish.h"

namespace Rivu {
// The two games of pinball as the server last told them. What a ball wins is the player's at once; the board holds it
// back from the wallet until that ball has landed.
struct Ballinko : Shared {
	enum BallinkoType { Normal, Pro };
	static constexpr const char *BUNDLE = "ui_ballinko_heat";
	// Golden balls are offered unasked only to who has the coupons for them.
	static bool MayOffer();

	// The window closes.
	static void Release();
	static Text IconOf(int32_t itemId);

	static inline PerPlayer<BallinkoType> ballinkoType = Normal;
	static inline PerPlayer<int32_t> ballNum = 0, beginBucket = 0, endBucket = 0, gameType = -1;
	static inline PerPlayer<int64_t> chipNum = 0;
	static inline PerPlayer<List<int64_t>> buckets;

	// The same of the advanced game.
	static inline PerPlayer<int32_t> ballNumPro = 0, beginBucketPro = 0, endBucketPro = 0, gameTypePro = -1;
	static inline PerPlayer<int64_t> chipNumPro = 0, rewardChipPro = 0;
	static inline PerPlayer<List<int64_t>> bucketsPro;
	static inline PerPlayer<int32_t> ballAHit = 0, ballBHit = 0, ballCHit = 0, ballAMaxHit = 0, ballBMaxHit = 0, ballCMaxHit = 0, rewardC = 0;
	// As the board last showed them.
	static inline PerPlayer<int32_t> lastAHit = 0, lastBHit = 0, lastCHit = 0;
	// What a full ball pays, and what the last fall has brought.
	static inline PerPlayer<Obj<MsgCommonItem>> rewardA, rewardB;
	static inline PerPlayer<List<Obj<MsgCommonItem>>> itemListA, itemListB;
	static inline PerPlayer<bool> isRewardA = false, isRewardB = false;
	// The balls that a full C has let fall.
	static inline PerPlayer<List<Text>> ballCPath;
	static inline PerPlayer<List<int64_t>> ballCReward;
	static inline PerPlayer<List<int32_t>> ballCStart, ballCEnd;
	// All that full balls have brought in this game, by the numbers of things.
	static inline PerPlayer<std::map<int32_t, int64_t>> won;
	// The paid game, in coupons.
	static inline PerPlayer<int32_t> proPrice = 0;
	static inline PerPlayer<Text> proProductId;
	// It was open when the connection was lost.
	static inline PerPlayer<bool> isSocketReconnect = false;
	// The player has asked for a game himself, and is told when he has no balls.
	static inline PerPlayer<Wish> wish;
};
}
