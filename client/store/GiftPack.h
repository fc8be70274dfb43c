#pragma once

#include "Countdown.h"
#include "GiftData.h"

namespace Rivu {
class GameRedDot;
class GoodsArt;
class GoodsBonus;

// A pack of the server's: so many times, for a while, or free once a day. Both shops have it, each with cards of its own.
class GiftPack : public Component {
public:
	void SetData(const GiftStore::Package &package);
	void OnBtn();
	void OnSoldOut();

	// `usual`: the coins that the shelf has for the same coupons.
	Ref<Label> title, chips, usual, price, more;
	List<Ref<Node>> items;
	Ref<Node> soldOut, ticketIcon, percent, vipPoint, frame;
	Ref<Countdown> countdown;
	Ref<GameRedDot> redDot;
	Ref<GoodsArt> art;
	Ref<GoodsBonus> bonus;

private:
	void OnOver() { soldOut->SetActive(true); }
	void ShowItems(const std::vector<GiftStore::Item> &all);

	Text prodId, limit_type;
	int nPrice = 0;
};
}
