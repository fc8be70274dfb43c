#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// A label that reads a price out of the tables.
class PriceTag : public Component {
public:
	void OnEnable() override;
	// 0 for an unknown id.
	int64_t Price() const;

	// The id of a product in the store, or else that of an expression that players throw at each other.
	Text product;
	int32_t expression = 0;
};
}
