#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Small print behind a price in coupons: its value in dollars.
class DollarPrice : public Component {
public:
	void OnEnable() override { ShowDollars(); }
	void OnFrame() override;

	// The label with the price in coupons.
	Ref<LabelBase> price;

private:
	void ShowDollars();

	// The price in coupons whose dollars are shown.
	Text shownPrice;
};
}
