// The card of a product, and its parts.
#pragma once

#include "StoreGoods.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A picture for the amount. Uses the next smaller picture when the one named in the table is missing.
class GoodsArt : public Component {
public:
	void Show(const Text &goods_icon);

	SharedList<Ref<Node>> arts;
};

// Extras of a product: coins from a relic, items from an event. Shows them in turns when there are both.
class GoodsBonus : public Component {
public:
	struct Product {
		Text id;
		// The coins to which a relic adds its bonus.
		int64_t coinsForRelic = 0;
		// The bonus, once the server has sent it.
		int64_t bonusCoins = 0;
	};

	void SetData(const Product &newProduct);
	void OnCoinBonusBought(int64_t percent);
	void OnThemeAddition(const Json &addition);

	// The coins that the product brings beyond its amount.
	Ref<Node> coins;
	Ref<Label> bonusText;
	Ref<Node> eventItem;
	Ref<Label> count;
	Ref<Image> icon;

private:
	void ShowExtras();
	void SwapExtras();

	Product product;
	bool hasEventItem = false;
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
