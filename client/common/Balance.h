#pragma once

#include "Component.h"

namespace Rivu {
// What the player has of it, beside everything that costs some.
class Balance : public Component {
public:
	enum Kind { coins, diamonds, coupons, medals };
	void OnEnable() override { OnChange({}); }
	void OnChange(Args);

	Kind kind = coupons;
	Ref<Lettering> text;
};
constexpr const char *NamesOf(Balance::Kind) { return "coins diamonds coupons medals"; }
}
