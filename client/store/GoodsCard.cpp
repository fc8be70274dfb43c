/*
 * Draws a product's card: its picture, price, marks and extras. SetItemData looks up the table row
 * and hands each part its share, leaving the amount to the subclass. GoodsBonus starts with what
 * the product brings and is completed by events that come later, redrawing itself after each one
 * that applies.
 */
#include "GoodsCard.h"

#include "ShopMessages.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/tables/ItemPicture.h"
#include "client/tables/Readable.h"
#include "engine/core/Maths.h"

using namespace std;

namespace Rivu {
void GoodsArt::Show(const Text &goods_icon)
{
	// An icon's name, such as "store_coin_3", is a kind of goods and the number of a size.
	auto kindOf = [](const Text &icon) { return icon.substr(0, icon.rfind('_')); };
	// Without a number after the last underscore, atoi gives 0, which counts as the smallest size.
	auto sizeOf = [](const Text &icon) { return atoi(icon.substr(icon.rfind('_') + 1).c_str()); };

	Ref<Node> fitting;
	for(Ref<Node> art : arts) {
		art->SetActive(false);
		const bool isSmallEnough = kindOf(art->name) == kindOf(goods_icon) && sizeOf(art->name) <= sizeOf(goods_icon);
		// Keeps the largest that is small enough: for "store_coin_5" with sizes 1, 3 and 6, size 3
		// is shown. With none small enough, all stay hidden.
		if(isSmallEnough && (!fitting || sizeOf(art->name) > sizeOf(fitting->name)))
			fitting = art;
	}
	if(fitting)
		fitting->SetActive(true);
}

void GoodsBonus::SetData(const Product &newProduct)
{
	product = newProduct;
	// A card can be given another product, so the former one's event item must not remain.
	hasEventItem = false;
	ShowExtras();
}

void GoodsBonus::OnCoinBonusBought(int64_t percent)
{
	// Divides first, so a remainder under 100 is dropped: 1250 coins at 10 percent bring 120.
	// Products without coinsForRelic end at 0 and keep their extras.
	const int64_t bonusCoins = product.coinsForRelic / 100 * percent;
	if(bonusCoins <= 0)
		return;
	product.bonusCoins = bonusCoins;
	ShowExtras();
}

void GoodsBonus::OnThemeAddition(const Json &addition)
{
	MsgShopThemeAddition extras;
	extras.Read(addition);
	if(!extras.items.Has(product.id))
		return;
	hasEventItem = true;
	icon->sprite = ItemPicture::Of(extras.items.At(product.id).itemId);
	count->text = "x" + extras.items.At(product.id).itemCount;
	ShowExtras();
}

void GoodsBonus::ShowExtras()
{
	constexpr float TURN_SECONDS = 2.5f;
	const bool hasCoins = product.bonusCoins > 0;
	bonusText->text = "+" + Readable::FormatNumber(product.bonusCoins);
	coins->SetActive(hasCoins);
	eventItem->SetActive(hasEventItem && !hasCoins);
	// Stops the former turns first, so repeated calls don't leave several timers swapping at once.
	Cancel(&GoodsBonus::SwapExtras);
	if(hasCoins && hasEventItem)
		CallEvery(&GoodsBonus::SwapExtras, TURN_SECONDS);
}

void GoodsBonus::SwapExtras()
{
	// Reads the coins' state before the next line flips it; in the other order both would show or
	// hide together.
	eventItem->SetActive(coins->IsActive());
	coins->SetActive(!coins->IsActive());
}

void GoodsCard::SetItemData(const StoreGoods &product)
{
	goods = product;
	Obj<Config::ConfigShop> row = goods.TableRow();
	node->SetActive(bool(row));
	// The card is already hidden here, and its parts keep their old content.
	if(!row)
		return;

	const bool isForMoney = row->shop_type == StoreGoods::COUPONS;
	art->Show(row->goods_icon);
	bestTag->SetActive(row->IsBestValue());
	ticketIcon->SetActive(!isForMoney);
	textPrice->text = (isForMoney ? "$" : "") + Numbers::Format(ToInt64(row->price));
	vipPoint->SetActive(goods.vipPoint > 0);
	pointNumber->text = "VIP +" + to_string(goods.vipPoint);
	// Only goods of coins give a relic something to add to; for the others the base is 0.
	bonus->SetData({.id = goods.id, .coinsForRelic = row->shop_type == StoreGoods::COINS ? goods.amount : 0});

	// The bonus of larger packs.
	ShowAmount(*row, goods.amount - goods.usualAmount);
}

REFLECT(GoodsArt, Component) { FIELDS(arts); }

REFLECT(GoodsBonus, Component)
{
	FIELDS(coins, bonusText, eventItem, count, icon);
	ON_EVENT("buy_gold_addition", OnCoinBonusBought);
	ON_EVENT("shop_theme_addition", OnThemeAddition);
}

REFLECT(GoodsCard, Component)
{
	FIELDS(art, bonus, bestTag, ticketIcon, vipPoint, textPrice, pointNumber);
	METHODS(OnBtnItem);
}
}
