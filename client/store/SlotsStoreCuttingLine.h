#pragma once

#include "StoreShelf.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The heading of each part of the store's shelf.
class SlotsStoreCuttingLine : public Component {
public:
	void SetName(StoreType type);

	// The value of a coupon stands in the heading of all goods that cost coupons.
	Ref<Label> name, rate;
	// One for each StoreType.
	SharedList<Ref<Node>> icons;
	// Explains the use of diamonds.
	Ref<Node> diamondsHint;
};
}
