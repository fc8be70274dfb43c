/*
 * Fills the cards of the store with amounts, marks and pictures. The basic card shows the amount,
 * the bonus and event items; the diamond card builds on that and adds what the diamonds open. The
 * gift card compares its pack with the whole shelf to decide whether it is the best one.
 */
#include "StoreCards.h"

#include "ShopGiftData.h"
#include "Unlocks.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/tables/Readable.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// What these diamonds open, unless fewer on the shelf open it, too.
	Text OpenedFirstBy(int64_t diamonds)
	{
		auto openedBy = [](int64_t count) { return Unlocks::By(count, Unlocks::NAME); };
		const Text opened = openedBy(diamonds);
		// Compares by name: if 100 and 500 diamonds open the same thing, only the card with 100
		// names it.
		auto opensIt = [&](const StoreGoods &other) { return other.amount < diamonds && openedBy(other.amount) == opened; };
		return ranges::any_of(StoreGoods::OnShelf(StoreGoods::DIAMONDS), opensIt) ? "" : opened;
	}

	float CoinsPerDollar(const ShopPacks::Package &pack)
	{
		// A pack that is free or unavailable counts as 0, which also avoids a division by zero.
		// 600 coins for a price of 3 give 200.
		return pack.price > 0 && !pack.IsUnavailable() ? float(pack.chip_count) / pack.price : 0;
	}

	// Whether no other pack on the shelf has more coins for its price.
	bool IsBest(const ShopPacks::Package &pack)
	{
		const float coins = CoinsPerDollar(pack);
		auto isNoBetter = [=](const ShopPacks::Package &other) { return CoinsPerDollar(other) <= coins; };
		// Packs that share the highest rate all count as best. A rate of 0 does not, even when the
		// whole shelf has no better one.
		return coins > 0 && ranges::all_of(ShopGiftData::ShelfPacks(), isNoBetter);
	}
}

void SlotsStoreItem::ShowAmount(const Config::ConfigShop &row, int64_t bonusAmount)
{
	// An amount of 1200 with a bonus of 200 gives a usual amount of 1000 and the text "+20%".
	const int64_t usualAmount = goods.amount - bonusAmount;
	number->text = Numbers::Format(goods.amount);
	oldNumber->text = Readable::FormatCount(usualAmount);
	oldNumber->node->SetActive(bonusAmount > 0);
	percent->SetActive(bonusAmount > 0);
	percentText->text = bonusAmount > 0 ? "+" + to_string(llround(100 * double(bonusAmount) / double(usualAmount))) + "%" : "";
	popularTag->SetActive(row.IsMostPopular());

	activity->SetActive(goods.eventItems.has_value());
	if(goods.eventItems) {
		activityIcon->sprite = Asset::LoadSprite("atlas_new_store", goods.eventItems->picture);
		activityText->text = "+" + to_string(goods.eventItems->count);
	}
}

void SlotsStoreDiamondItem::ShowAmount(const Config::ConfigShop &row, int64_t bonusAmount)
{
	// The picture stands above what is opened.
	constexpr float ART_MIDDLE_Y = 48, ART_ABOVE_NAME_Y = 62;
	SlotsStoreItem::ShowAmount(row, bonusAmount);
	// Must follow the basic method, which writes the same label in another format.
	oldNumber->text = Numbers::Format(goods.amount - bonusAmount);
	unlocks->text = OpenedFirstBy(goods.amount);
	unlocks->node->Parent()->SetActive(!unlocks->text.empty());
	art->node->localPos.y = unlocks->text.empty() ? ART_MIDDLE_Y : ART_ABOVE_NAME_Y;
}

void SlotsStoreGiftItem::SetData(const ShopPacks::Package &package)
{
	constexpr int PLACES_LAYER = 1;
	GiftPack::SetData(package);
	// Packs for free show no items.
	const bool hasOnlyCoins = (package.price <= 0 || package.items.empty()) && package.tips.empty();
	// A free pack plays "free" even if it has items, but tips make a pack play "several" whatever
	// its price.
	if(hasOnlyCoins)
		places->Play(package.price > 0 ? "coins" : "free", PLACES_LAYER);
	else
		places->Play("several", PLACES_LAYER);
	bestTag->SetActive(IsBest(package));
}

REFLECT(SlotsStoreItem, GoodsCard) { FIELDS(number, oldNumber, percentText, activityText, percent, popularTag, activity, activityIcon); }
REFLECT(SlotsStoreGoldItem, SlotsStoreItem) {}
REFLECT(SlotsStoreDiamondItem, SlotsStoreItem) { FIELDS(unlocks); }
REFLECT(SlotsStoreConchItem, SlotsStoreItem) {}
REFLECT(SlotsStoreGiftItem, GiftPack) { FIELDS(places, bestTag); }
}
