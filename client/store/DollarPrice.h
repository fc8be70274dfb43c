#pragma once

#include "Component.h"

namespace Rivu {
// Small print behind a price in coupons: its value in dollars.
class DollarPrice : public Component {
public:
	void OnEnable() override { OnFrame(); }
	void OnFrame() override;
};
}
