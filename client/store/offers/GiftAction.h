#pragma once

#include "client/core/PerPlayer.h"
#include "client/tables/Products.h"

namespace NS_SLOTS {
// An offer that opens without a tap, before the store or at a certain moment: whether it is available, and its window.
class GiftAction : public Shared {
public:
	// No player with fewer coupons than the cheapest offer costs is asked to buy.
	static constexpr int CHEAPEST_OFFER_COUPONS = 60;

	GiftAction(const char *bundleName, const char *templateName) : templateName(templateName), bundleName(bundleName) {}
	virtual bool Enable() const { return true; }
	// `giftConfig`: the row of the moment, for offers that need its details. False when nothing opened.
	virtual bool ShowWindow(const Config::SlotsConfig_Gift *giftConfig) const;
	// Finds an offer by its name in the table of moments; null for unknown names.
	static Obj<GiftAction> GetGiftModel(const Text &name);
	// Opens an offer without a tap: at most once a day, and only when the player has enough coupons. False when no window opened.
	static bool OpenByItself(const std::function<void()> &open, int price = CHEAPEST_OFFER_COUPONS);

	// The template of the offer's window.
	const char *templateName = "";

protected:
	// An offer that opens a window of the store in place of one of its own.
	GiftAction() = default;

	const char *bundleName = "";
};

// The pack for the first purchase.
struct GiftActionFirstCharge : GiftAction {
	GiftActionFirstCharge() : GiftAction("slots_hall_store", "FirstCharge") {}
	bool Enable() const override;
};

// The pack of the slots hall, which is sold once.
struct GiftActionSlotsNewStoreGift : GiftAction {
	GiftActionSlotsNewStoreGift() : GiftAction("slots_new_store_gift", "SlotsNewStoreGift") {}
	bool Enable() const override;
};

// The deal that runs now: that of the slots hall, or that of the fish game.
struct GiftActionDeal : GiftAction {
	GiftActionDeal();
	bool Enable() const override;
	static void Open() { GiftActionDeal().ShowWindow(nullptr); }
	// Whether it is that of the slots hall.
	static bool IsOfSlots() { return store_deal_tag; }
	static void UseSlotsDeal(bool isUsed) { store_deal_tag = isUsed; }

	static inline PerPlayer<bool, GiftActionDeal> store_deal_tag = false;
};

// A page of the store.
struct GiftActionShop : GiftAction {
	bool ShowWindow(const Config::SlotsConfig_Gift *giftConfig) const override;
};
}
