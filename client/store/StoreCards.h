// The cards of the store: a kind for each part of its shelf.
#pragma once

#include "GiftPack.h"
#include "GoodsCard.h"

namespace NS_SLOTS {
// A card on the shelf: the amount, and the amount without the bonus.
class SlotsStoreItem : public GoodsCard {
public:
	Ref<Label> number, oldNumber, percentText, activityText;
	// The mark for a bonus.
	Ref<Node> percent;
	// The mark for what most players buy.
	Ref<Node> popularTag;
	// The mark for event items.
	Ref<Node> activity;
	Ref<Image> activityIcon;

protected:
	void ShowAmount(const Config::ConfigShop &row, int64_t bonusAmount) override;
};

class SlotsStoreGoldItem : public SlotsStoreItem {};
class SlotsStoreDiamondItem : public SlotsStoreItem {
public:
	// Names the cannon or the room that the diamonds unlock.
	Ref<Label> unlocks;

protected:
	void ShowAmount(const Config::ConfigShop &row, int64_t bonusAmount) override;
};

// Coupons are called "conch" in messages and templates.
class SlotsStoreConchItem : public SlotsStoreItem {};
class SlotsStoreGiftItem : public GiftPack {
public:
	void SetData(const ShopPacks::Package &package);

	Ref<Animator> places;
	Ref<Node> bestTag;
};
}
