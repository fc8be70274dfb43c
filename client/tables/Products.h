#pragma once

#include "Table.h"

namespace Rivu::Config {
// A product as the store shows it. ProductConf has what its order needs.
struct ConfigShop : Shared {
	enum Shelf : int { COINS = 1, DIAMONDS, PACKS, COUPONS };

	int goods_id = 0;
	Shelf shop_type = COINS;
	Text goods_icon;
	double price = 0;
	int goods_type = 0;
	int64_t number = 0;
	// The bonus, as a share of the number.
	double percent = 0;
	// The label on the product's card: "most" or "best".
	Text popular;
	// "perDay", or "best" again.
	Text purchaseLimite;
	// A short note on the goods.
	Text goods_pizhu;
	// Key of a text, "-1" for none.
	Text goods_desc;
	// Template of an animated icon, if there is one.
	Text goods_spin;
	// The id of the product that sells it; empty for a gift.
	Text product;

	bool IsMostPopular() const { return popular == "most"; }
	bool IsBestValue() const { return popular == "best" || purchaseLimite == "best"; }
	// Whether each player can buy it once a day.
	bool IsDaily() const { return purchaseLimite == "perDay"; }
	void Read(const RowReader &in);
};

inline Table storeConfigs{"ct_slots_store", &ConfigShop::goods_id};
inline Obj<ConfigShop> GetStoreConfig(int goodsId) { return storeConfigs.Get(goodsId); }
// The pack of coupons at this price in dollars.
Obj<ConfigShop> GetCouponsFor(double price);
// The first pack in the table with at least this many coupons.
int GetInnerId(double couponsNeeded);

// A product as it is ordered, paid and delivered.
struct ProductConf : Shared {
	enum Payment : int { MONEY = 1, COUPONS = 2 };

	Text id;
	Text displayName;
	double price = 0;
	Payment prodType = MONEY;
	// Names the ON_DELIVERY handler that runs when the purchase arrives.
	Text delivery;

	void Read(const RowReader &in);
};

inline Table products{"ct_store", &ProductConf::id};
inline Obj<ProductConf> GetProduct(const Text &id) { return products.Get(id); }
// The product with this delivery and this way to pay.
Obj<ProductConf> GetProductBy(const Text &delivery, ProductConf::Payment payment);
inline Text DeliveryOf(const Text &id) { return products.Get(id, &ProductConf::delivery); }

// Goods of the web shop, for clients that are built for it.
struct ProductConf3 : Shared {
	Text id;
	double price = 0;
	Text prodType;
	Text currency;

	void Read(const RowReader &in);
};

inline Table products3{"ct_store3", &ProductConf3::id};
Obj<ProductConf3> GetProduct3(const Text &id);

// Offers that follow each other after an event in the slots hall.
struct SlotsConfig_Gift : Shared {
	Text type;
	SharedList<Text> gifts;
	Text extraInfo;

	void Read(const RowReader &in);
};

inline Table giftConfig{"ct_slots_exposure_gift", &SlotsConfig_Gift::type, LATER_WINS};
inline Obj<SlotsConfig_Gift> GetGiftConfig(const Text &type) { return giftConfig.Get(type); }
}
