#pragma once

#include "Component.h"

namespace Rivu {
// What the price in coupons that stands before it is in money, in small letters.
class DollarPrice : public Component {
public:
	void OnEnable() override { OnFrame(); }
	void OnFrame() override;
};
}
