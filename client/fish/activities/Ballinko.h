#pragma once

#include "OnePlayer.h"
#include "PinballMessages.h"

namespace Rivu {
// The two games of pinball as the server last told them. What a ball wins is the player's at once; the board holds it
// back from the wallet until that ball has landed.
struct Ballinko : Shared {
	enum BallinkoType { Normal, Pro };
	static constexpr const char *BUNDLE = "ui_ballinko_heat";

	// The window closes.
	static void Release();
	static Text IconOf(int32_t itemId);

	static inline OnePlayer<BallinkoType> ballinkoType = Normal;
	static inline OnePlayer<int32_t> ballNum = 0, beginBucket = 0, endBucket = 0, gameType = -1;
	static inline OnePlayer<int64_t> chipNum = 0;
	static inline OnePlayer<List<int64_t>> buckets;

	// The same of the advanced game.
	static inline OnePlayer<int32_t> ballNumPro = 0, beginBucketPro = 0, endBucketPro = 0, gameTypePro = -1;
	static inline OnePlayer<int64_t> chipNumPro = 0, rewardChipPro = 0;
	static inline OnePlayer<List<int64_t>> bucketsPro;
	static inline OnePlayer<int32_t> ballAHit = 0, ballBHit = 0, ballCHit = 0, ballAMaxHit = 0, ballBMaxHit = 0, ballCMaxHit = 0, rewardC = 0;
	// As the board last showed them.
	static inline OnePlayer<int32_t> lastAHit = 0, lastBHit = 0, lastCHit = 0;
	// What a full ball pays, and what the last fall has brought.
	static inline OnePlayer<Obj<MsgCommonItem>> rewardA, rewardB;
	static inline OnePlayer<List<Obj<MsgCommonItem>>> itemListA, itemListB;
	static inline OnePlayer<bool> isRewardA = false, isRewardB = false;
	// The balls that a full C has let fall.
	static inline OnePlayer<List<Text>> ballCPath;
	static inline OnePlayer<List<int64_t>> ballCReward;
	static inline OnePlayer<List<int32_t>> ballCStart, ballCEnd;
	// All that full balls have brought in this game, by the numbers of things.
	static inline OnePlayer<std::map<int32_t, int64_t>> won;
	// The paid game, in coupons.
	static inline OnePlayer<int32_t> proPrice = 0;
	static inline OnePlayer<Text> proProductId;
	// It was open when the line broke.
	static inline OnePlayer<bool> isSocketReconnect = false;
	// The player has asked for a game himself, and is told when he has no balls.
	static inline OnePlayer<bool> isWanted = false;
};
}
