#pragma once

#include "SlotsDataParser.h"

namespace NS_SLOTS {
// Coins that the server saves for the player, for coupons: a pig or a cat.
struct SlotsPiggyBankModel : Shared {
	static inline bool isShowPiggyBank = false;
	// 0 a pig, 1 a cat.
	static inline int32_t isShowType = 0;
	static inline int64_t coinNum = 0;
	static inline int32_t price = 0;
};
}
