#pragma once

#include "MsgGiftItem.h"
#include "PerPlayer.h"
#include "SlotsDataParser.h"

namespace NS_SLOTS {
// The piggy bank of both games, a pig or a cat: coins that the server saves for the player, for coupons.
struct SlotsPiggyBankModel : Shared {
	static inline PerPlayer<bool> isShowPiggyBank = false;
	// 0 a pig, 1 a cat.
	static inline PerPlayer<int32_t> isShowType = 0;
	static inline PerPlayer<int64_t> coinNum = 0;
	static inline PerPlayer<int32_t> price = 0;
	// It saves no more until he buys it.
	static inline PerPlayer<bool> isFull = false;
	// What the last one brought.
	static inline PerPlayer<Rivu::Rewards> won;
};
}
