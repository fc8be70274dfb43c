#pragma once

#include "CountUpLabel.h"

namespace Rivu {
// The player's balance of a currency, shown beside goods that cost this currency.
class BalanceLabel : public Component {
public:
	enum Currency { COINS, DIAMONDS, COUPONS, MEDALS };
	friend constexpr const char *NamesOf(Currency) { return "coins diamonds coupons medals"; }
	void OnEnable() override;
	void OnChange();

	Currency currency = COUPONS;
	Ref<CountUpLabel> text;

private:
	int64_t Amount() const;
};
}
