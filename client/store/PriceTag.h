#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A label that reads a price out of the tables.
class PriceLabel : public Component {
public:
	void OnEnable() override;
	// 0 for an unknown id.
	virtual int64_t Price() const = 0;
	virtual Text Id() const = 0;
};

// The price of a product in the store.
class PriceTag : public PriceLabel {
public:
	int64_t Price() const override;
	Text Id() const override { return product; }

	Text product;
};

// The price of an expression that players throw at each other.
class ExpressionPriceTag : public PriceLabel {
public:
	int64_t Price() const override;
	Text Id() const override { return std::to_string(expression); }

	int expression = 0;
};
}
