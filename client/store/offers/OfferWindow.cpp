/*
 * Sells the one product that the template names, from the first look to purchase or refusal. The
 * window draws what is known at once, and again when the store's data or the relic bonus arrives.
 * It ends in one of two ways: a refusal lets LobbyPopGifts open the next window, while a purchase
 * empties that queue first.
 */
#include "OfferWindow.h"

#include "LobbyPopGifts.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/net/NetSender.h"
#include "client/platform/BI.h"
#include "client/store/CouponSale.h"
#include "client/store/Store.h"
#include "client/store/StoreGoods.h"
#include "client/store/StoreSender.h"
#include "client/tables/Products.h"

using namespace std;

namespace Rivu {
void OfferWindow::OnStart()
{
	const Text name = Kind().Name();
	// Keeps what follows the last dot or colon, so "Rivu::FirstCharge" becomes "FirstCharge".
	// Without either, npos + 1 wraps to 0 and the whole name remains.
	const Text shortName = name.substr(name.find_last_of(".:") + 1);
	BI::Report(POP_SHOW_GIFT, {{"price", Price()}, {"proj_product_id", prodId}, {"pop_name", shortName}});

	if(price)
		price->text = Numbers::Format(Price());
	ShowContent();
	// Requests the current amounts, which depend on the player's progress.
	NetSender::RequestStoreConfig();
	if(storeCoins)
		NetSender::RequestCoinBonus();
}

void OfferWindow::OnBtnBuy()
{
	CouponSale::Offer({.order = prodId, .count = count, .name = itemName, .price = Price(), .subject = {.picture = "pack"}}, question);
}

void OfferWindow::OnDelivered(const Text &productId)
{
	// The event can name another product, which must not close this offer.
	if(productId == prodId)
		EndOffer();
}

void OfferWindow::OnRelicBonus(int64_t percent)
{
	relicPercent = percent;
	ShowContent();
}

void OfferWindow::ShowAmounts(const Rewards &items)
{
	// The shorter list sets the end: labels without an item keep their text, and items without a
	// label are not shown.
	for(int i = 0; i < min(amounts.Size(), items.Size()); ++i) {
		const MsgGiftItem &item = items.At(i);
		const bool isMoney = item._id == CurrencyId::COINS || item._id == CurrencyId::DIAMONDS;
		amounts.At(i)->text = (isMoney ? "" : "x") + Numbers::Format(item._count);
	}
}

void OfferWindow::Decline()
{
	CloseWindow();
	// The refusal is stored under the node's name. It must equal the offer's templateName, or
	// OpenStore will not find it.
	LobbyPopGifts::Decline(node->name);
}

void OfferWindow::EndOffer()
{
	// A purchase can be announced both by evt_delivered and by the event of the derived window.
	// Only the first counts, so the second cannot clear a queue that was filled since.
	if(exchange(isBought, true))
		return;
	LobbyPopGifts::ClearPops();
	CloseWindow();
}

void OfferWindow::ShowContent()
{
	const auto *pack = Store::FindGift(prodId);
	if(pack)
		ShowAmounts(pack->items);
	if(storeCoins)
		CompareWithStore(pack ? pack->items : Rewards());
}

int OfferWindow::Price() const { return int(Config::products.Get(prodId, &Config::ProductConf::price)); }

// Compares the offer with the coins that the store sells for the same price.
void OfferWindow::CompareWithStore(const Rewards &content)
{
	// The percentage is rounded to this step, since the amounts are rounded, too.
	constexpr int PERCENT_STEP = 5;
	// Dividing first drops what lies below a hundred: 1,234,567 coins with a bonus of 20 percent
	// give 12,345 * 120 = 1,481,400.
	const int64_t coins = StoreGoods::CoinsFor(Price()) / 100 * (100 + relicPercent);
	storeCoins->text = Numbers::Format(coins);
	const int64_t packCoins = CoinsOf(content);
	// Until both amounts are known there is nothing to compare, and the division below would have
	// no valid divisor.
	if(!coins || !packCoins)
		return;

	// With the player's bonus, the store may sell more coins than the pack has: then nothing is praised.
	storeCoins->node->SetActive(packCoins > coins);
	if(!percentMore)
		return;
	const double percent = 100. * (double(packCoins) / double(coins) - 1);
	// For example, 1,270,000 coins against 1,000,000 are 27 percent more; 27 / 5 = 5.4 rounds to
	// 5, which shows as "+25%".
	percentMore->text = "+" + to_string(PERCENT_STEP * llround(percent / PERCENT_STEP)) + "%";
	percentMore->node->Parent()->SetActive(packCoins > coins);
}

REFLECT(OfferWindow, WindowBase)
{
	FIELDS(prodId, count, itemName, question, price, amounts, storeCoins, percentMore);
	METHODS(OnBtnBuy, OnBtnClose);
	ON_EVENT("evt_delivered", OnDelivered);
	ON_EVENT("shop_charge_success", ShowContent);
	ON_EVENT("buy_gold_addition", OnRelicBonus);
}
}
