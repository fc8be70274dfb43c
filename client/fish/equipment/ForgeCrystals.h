// The crystals that the forge takes.
#pragma once

#include "client/core/ItemId.h"
#include "client/net/RequestId.h"
#include "engine/scene/Component.h"

namespace Rivu {
// What the next cannon costs in crystals, and what the bag lacks of them.
struct ForgeCrystals {
	static constexpr int COLORS[]{ItemId::CRYSTAL_RED, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_PURPLE};
	static int Needed(int color);
	static int Missing(int color);
	// Whether there is a next cannon, and the bag holds the crystals for it.
	static bool AreComplete();
};

// Buys the missing ones. Stands beside the ForgeView.
class CrystalPurchase : public Component {
public:
	// Offers the crystals for diamonds, if enough diamonds are left for forging, or else packs of the shop. The button waits for the
	// orders.
	void Offer(Ref<Button> forgeButton);
	void OnBought(int error);
	void OnDisable() override { orders.clear(); }

private:
	struct Order {
		int itemId = 0, count = 0;
	};

	void ShowShopView();
	void Buy(const std::deque<Order> &agreed);
	void OrderNext();

	Ref<Button> button;
	// One for each colour. The first order is under way.
	std::deque<Order> orders;
	// The request of the first order: the bag buys crystals, too.
	RequestId request = 0;
};
}
