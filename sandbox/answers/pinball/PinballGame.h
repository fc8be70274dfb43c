#pragma once

#include "PinballFall.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// What the plain and the golden pinball share: what a bucket pays, and the form of their messages.
struct PinballGame {
	static constexpr const char *PRODUCT_ID = "QX28TEXPINBALL0060";
	// The price of some golden balls, in coupons.
	static constexpr int PRICE = 60;
	// FREE balls are also those of the plain game. Messages have the number.
	enum BallKind { FREE, BOUGHT };

	static int64_t CoinsOf(const Account &account, BallKind kind, int bucket);
	static Json BucketsToJson(const Account &account, BallKind kind);
	static Json ToJson(const Account &account, int64_t balls, int64_t coins, BallKind kind);
};
}
