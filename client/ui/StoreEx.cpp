/*
 * Sells goods for coupons and keeps track of open orders. Sell asks the player and places the
 * order, or turns to Buy when the balance is too low. Buy orders a pack and notes what was wanted,
 * and OnDelivery orders that once the pack has come. The handlers at the end fill the table of
 * packs and close orders, which lets the same product be ordered again.
 */
#include "StoreEx.h"

#include "Config.h"
#include "HandlerPlayerProperty.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "NetSender.h"
#include "Products.h"

using namespace std;

namespace Rivu {
namespace {
	// The packs that the server sells, by their rows in the table.
	map<int32_t, Text> packs;

	// What the player says yes to.
	struct Order : Shared {
		Order(Text prodId, Text target) : prodId(std::move(prodId)), target(std::move(target)) {}
		void Place()
		{
			// Checked again here, since another order for the product may have begun while the
			// question was open.
			if(!StoreEx::orders[prodId].Begin())
				return;
			// Comes before the new pair is noted: a plain order drops an earlier wish, and a
			// pack's order replaces it.
			StoreEx::Reset();
			NetSender::OrderTransaction(prodId);
			if(!target.empty()) {
				StoreEx::currCouponProdId = prodId;
				StoreEx::currTargetProdId = target;
			}
		}
		Text prodId, target;
	};
}

void StoreEx::Sell(const Text &prodId, const Text &count, const Text &nameKey, int price, const Text &question)
{
	if(orders[prodId].IsOn())
		return;
	// A balance equal to the price is enough. With 99 for a price of 100, Buy gets the whole 100,
	// not the missing 1.
	if(HandlerPlayerProperty::conch < price)
		return Buy(prodId, count, nameKey, price);
	if(Ref<MessageBox> box = MessageBox::Inst())
		box->Show({New<Order>(prodId, "").Get(), &Order::Place}, nullptr, Texts::Format(Config::Str(question), {price, Config::Str(nameKey)}));
}

void StoreEx::Buy(const Text &targetProdId, const Text &targetProdCount, const Text &targetProdName, int needCoupon)
{
	constexpr int32_t SMALLEST = 10808;
	int32_t innerId = Config::GetInnerId(needCoupon);
	Text pack = innerId == SMALLEST ? "QX28T000102" : packs[innerId];
	// An unknown id gives an empty text from the map, so nothing is ordered for a pack that the
	// server has not listed.
	if(!innerId || pack.empty())
		return;
	auto order = New<Order>(pack, targetProdId);
	// The smallest pack is ordered without a question; the others wait for a yes.
	if(innerId == SMALLEST)
		order->Place();
	else if(Ref<MessageBox> box = MessageBox::Inst())
		box->Show({order.Get(), &Order::Place}, nullptr, Texts::Format(Config::Str("string_dianquanbuzuchongzhichenggonghouzhijiegoumai"),
			{needCoupon, targetProdCount, Config::Str(targetProdName)}));
}

void StoreEx::OnDelivery(const Text &prodId)
{
	if(prodId.empty() || prodId != currCouponProdId)
		return;
	// Copied before Reset clears it. A second delivery of the same pack then finds no match and
	// orders nothing more.
	Text target = currTargetProdId;
	Reset();
	New<Order>(target, "")->Place();
}

HANDLE("game_prod_list", const Json &msg)
{
	for(const Json &tab : msg.At("result").At("tabs").Items())
		if(tab.At("subStore").ToText() == "conch")
			for(const Json &pack : tab.At("items").Items())
				packs[pack.At("innerId").As<int32_t>()] = pack.At("id").ToText();
}

HANDLE("store_fish_order_transaction", const Json &msg)
{
	// Only a refusal, a code other than 0, ends the order here. An accepted one stays on until it
	// is bought or delivered.
	if(msg.At("result").At("code").As<int>())
		StoreEx::orders[msg.At("result").At("prodId").ToText()].End();
}
HANDLE("store_fish_buy", const Json &msg) { StoreEx::orders[msg.At("result").At("prodId").ToText()].End(); }
HANDLE("prod_delivery", const Json &msg) { StoreEx::orders[msg.At("result").At("prodId").ToText()].End(); }
}
