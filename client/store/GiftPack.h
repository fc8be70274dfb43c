#pragma once

#include "ShopGiftData.h"
#include "client/ui/widgets/Countdown.h"

namespace Rivu {
class GameRedDot;
class GoodsArt;
class GoodsBonus;

// A pack configured by the server: limited in number or in time, or free once a day. Both shops show it, each with its own cards.
class GiftPack : public Component {
public:
	void SetData(const ShopPacks::Package &package);
	void OnBtn();
	void OnSoldOut();

	Ref<Label> title, chips, price;
	// The coins that the store sells for the same price.
	Ref<Label> storeCoins;
	// The server's additional text about the pack.
	Ref<Label> hint;
	SharedList<Ref<Node>> items;
	Ref<Node> soldOut, ticketIcon, percent, vipPoint, frame;
	Ref<Countdown> countdown;
	Ref<GameRedDot> redDot;
	Ref<GoodsArt> art;
	Ref<GoodsBonus> bonus;

private:
	int PriceInCoupons() const;
	bool IsFree() const { return PriceInCoupons() <= 0; }
	void OnOver() { ShowGone(true); }
	// The stamp stands in the place of the name and the price.
	void ShowGone(bool isGone);
	void ShowContent();
	void ShowPrice();
	void ShowItems(const std::vector<ShopPacks::Item> &content);
	static void ShowItem(Ref<Node> cell, const ShopPacks::Item &item);

	ShopPacks::Package pack;
};
}
