#pragma once

#include "Component.h"
#include "Products.h"
#include "Purchases.h"

namespace Rivu {
// One of the goods on the store's shelves, whichever view shows it: coins and diamonds for coupons, coupons for money.
struct StoreGoods {
	// As the table of goods numbers them.
	enum Kind { COINS = 1, DIAMONDS = 2, COUPONS = 4 };

	static std::vector<StoreGoods> Shelf(Kind kind);
	static Text NameOf(int kind);
	// That the shelf has for so many coupons; 0 when there is no such packet.
	static int64_t CoinsFor(int price);
	// The room that so many diamonds open, else the cannon that they make; nothing when they are too few for the next one.
	static Text LeadsTo(int64_t diamonds);
	// The best room that is closed to this cannon and open to that one.
	static Text RoomBetween(int weaponId, int better);
	// None for what this client does not know.
	Obj<Config::ConfigShop> Row() const { return Config::GetStoreConfig(innerId); }
	// Asks before it takes coupons; money is a matter of the platform.
	void Buy() const;

	Text id;
	int32_t innerId = 0;
	// With the bonus.
	int64_t finalNum = 0;
	// What comes with coupons: points for the next VIP level, and things of the two events.
	int32_t vipPoint = 0, hydtNum = 0, dbsNum = 0;
	// What the same coupons buy in the smallest packets.
	int64_t usualNum = 0;
};

// How much of it there is, as a picture. The table names more than are drawn: then it is the one before.
class GoodsArt : public Component {
public:
	void Show(const Text &goods_icon);

	List<Ref<Node>> arts;
};

// What comes on top of goods: coins from a relic, things from an event. Where there are both they take turns.
class GoodsBonus : public Component {
public:
	// A relic adds its share to a number of coins, or the server has said how many it adds.
	void SetData(const Text &prodId, int64_t number, int64_t added = 0);
	void OnGoldAddition(Args args);
	void OnThemeAddition(Args args);

	Ref<Node> coins, thing;
	Ref<Label> more, count;
	Ref<Image> icon;

private:
	void Show();
	void TakeTurns();

	Text prodId;
	int64_t number = 0;
	bool hasCoins = false, hasThing = false;
};

// One of the goods on a shelf, and its price. Each shop has its own way to tell how much of it there is.
class GoodsCard : public Component {
public:
	void SetItemData(const StoreGoods &goods);
	void OnBtnItem() { goods.Buy(); }

	Ref<GoodsArt> art;
	Ref<GoodsBonus> bonus;
	Ref<Node> best, ticketIcon, vipPoint;
	Ref<Label> textPrice, pointNumber;

protected:
	// `more` of it are the bonus.
	virtual void ShowAmount(const Config::ConfigShop &row, int64_t more) = 0;

	StoreGoods goods;
};
}
