#pragma once

#include "Store.h"
#include "client/tables/Products.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A product of the store: coins and diamonds for coupons, or coupons for money.
struct StoreGoods {
	using Shelf = Config::ConfigShop::Shelf;
	using enum Config::ConfigShop::Shelf;

	static std::vector<StoreGoods> OnShelf(Shelf shelf);
	// The player's word for the goods of a shelf, such as "Coins".
	static Text NameOf(Shelf shelf);
	// How many coins the store sells for that price in coupons; 0 without any coins for sale.
	static int64_t CoinsFor(int price);
	enum Wording { SENTENCE, NAME };
	// The room, or else the cannon, that the player could unlock with `diamonds` more; empty when there is none.
	static Text UnlockedBy(int64_t diamonds, Wording wording = SENTENCE);
	// The best room that is closed for the first cannon and open for the second.
	static Text DescribeNewRoom(int weaponId, int betterWeaponId);
	// Null for products that this version does not know.
	Obj<Config::ConfigShop> TableRow() const { return Config::GetStoreConfig(innerId); }
	// Asks before it spends coupons; for money, the platform asks.
	void Buy() const;

	Text id;
	int32_t innerId = 0;
	// The amount that the player gets, the bonus included.
	int64_t amount = 0;
	// Extras of coupon packs.
	int32_t vipPoint = 0;
	// Items of two events, which come with coupon packs.
	int32_t luckItems = 0, sharkItems = 0;
	// The amount at the rate of the smallest pack.
	int64_t usualAmount = 0;
};

// A picture for the amount. Uses the next smaller picture when the one named in the table is missing.
class GoodsArt : public Component {
public:
	void Show(const Text &goods_icon);

	List<Ref<Node>> arts;
};

// Extras of a product: coins from a relic, items from an event. Shows them in turns when there are both.
class GoodsBonus : public Component {
public:
	// `relicCoins`: the coins to which a relic adds its bonus. `bonusCoins`: the bonus, when the server has sent it.
	void SetData(const Text &id, int64_t relicCoins, int64_t bonusCoins = 0);
	void OnGoldAddition(Args args);
	void OnThemeAddition(Args args);

	// The coins that the product brings beyond its amount.
	Ref<Node> coins;
	Ref<Label> bonusText;
	Ref<Node> eventItem;
	Ref<Label> count;
	Ref<Image> icon;

private:
	void SetBonusCoins(int64_t bonusCoins);
	void ShowExtras();
	void SwapExtras();

	Text prodId;
	int64_t coinsForRelic = 0;
	// The extras of this product.
	bool hasCoins = false, hasEventItem = false;
};

// The card of a product, with its price. Subclasses show the amount.
class GoodsCard : public Component {
public:
	void SetItemData(const StoreGoods &product);
	void OnBtnItem() { goods.Buy(); }

	Ref<GoodsArt> art;
	Ref<GoodsBonus> bonus;
	Ref<Node> bestTag, ticketIcon, vipPoint;
	Ref<Label> textPrice, pointNumber;

protected:
	// `bonusAmount`: the part of the amount that is the bonus.
	virtual void ShowAmount(const Config::ConfigShop &row, int64_t bonusAmount) = 0;

	StoreGoods goods;
};
}
