#pragma once

#include "PerPlayer.h"
#include "Products.h"

namespace NS_SLOTS {
using namespace Rivu;

// An offer that comes by itself, before the store or at a good moment: whether this player can take it, and its window.
class GiftAction : public Shared {
public:
	GiftAction(const char *bundle, const char *view) : view(view), bundle(bundle) {}
	virtual bool Enable() const { return true; }
	// `giftConfig` is the moment's row, for who needs to know more. False when nothing opened.
	virtual bool ShowWindow(const Config::SlotsConfig_Gift *giftConfig) const;
	// By the names that the table of moments has; none for others.
	static Obj<GiftAction> GetGiftModel(const Text &name);
	// Opens one that nobody has asked for, to who has the coupons for it, and once a day. False when no window has come.
	static bool OpenByItself(const std::function<void()> &open, int price = 60);

	const char *view;

private:
	const char *bundle;
};

struct GiftActionFirstCharge : GiftAction {
	GiftActionFirstCharge() : GiftAction("slots_hall_store", "FirstCharge") {}
	bool Enable() const override;
};
struct GiftActionSlotsNewStoreGift : GiftAction {
	GiftActionSlotsNewStoreGift() : GiftAction("slots_new_store_gift", "SlotsNewStoreGift") {}
	bool Enable() const override;
};
// Of the two kinds of deals that which runs now.
struct GiftActionDeal : GiftAction {
	GiftActionDeal();
	bool Enable() const override;
	// When the present one ends, in seconds since 1970.
	static inline PerPlayer<int64_t> dealEnd = 0;
};
struct GiftActionShop : GiftAction {
	GiftActionShop() : GiftAction("", "") {}
	bool ShowWindow(const Config::SlotsConfig_Gift *giftConfig) const override;
};
}
