/*
 * Finds out from registered sellers what a product id stands for, and hands the goods over. Buy
 * charges the account and delivers at once. Goods paid for elsewhere take a longer way through the
 * notes: PlaceOrder puts them in "orders", ConfirmPayment moves them to "paid", and Update
 * delivers them once ListenToDeliveries has been called in the current visit.
 */
#include "Cashier.h"

#include "Products.h"
#include "ReadNote.h"
#include "Relics.h"

using namespace std;

namespace Rivu {
namespace {
	vector<Cashier::Seller> &Sellers()
	{
		// Built on first use, so sellers may register during static initialisation, whatever the
		// order of the source files.
		static vector<Cashier::Seller> sellers;
		return sellers;
	}
}

Text Cashier::RewardName(const Text &thing) { return thing.find(':') == Text::npos ? "user:" + thing : thing; }

bool Cashier::Register(Seller seller)
{
	Sellers().push_back(seller);
	return true;
}

optional<Goods> Cashier::FindGoods(const Text &prodId) const
{
	// The first seller that knows the id wins. The bonus is added here, so that delivery and
	// receipt show the same sum.
	for(Seller seller : Sellers())
		if(optional<Goods> goods = seller(server, prodId)) {
			if(goods->content.Has("chip"))
				goods->content.Set("chip", Relics::WithPurchaseBonus(server.account, goods->content.At("chip").As<int64_t>()));
			return goods;
		}
	return {};
}

Text Cashier::PlaceOrder(const Text &prodId)
{
	int32_t count = 0;
	ReadMember(Notes(), "orderCount", count);
	if(!Notes().Has("since"))
		Notes().Set("since", int64_t(server.Now()));
	// With "since" at 5000 and 4 orders so far this is "5000-5". The count only grows, so numbers
	// do not come back when orders are removed.
	Text orderId = Notes().At("since").ToText() + "-" + to_string(count + 1);
	Notes().Set("orderCount", count + 1);
	Json orders = ReadNote(server.account, "orders", Json::Object());
	// Many orders are never paid, or paid with coupons, which need no order.
	constexpr int MAX_ORDERS = 20;
	if(orders.Size() >= MAX_ORDERS)
		orders.Remove(orders.Members().At(0).name);
	orders.Set(orderId, prodId);
	Notes().Set("orders", orders);
	return orderId;
}

void Cashier::ConfirmPayment(const Text &orderId)
{
	Text prodId = Notes().Has("orders") ? Notes().At("orders").At(orderId).ToText() : "";
	if(prodId.empty())
		return Log::Warning("sandbox: nobody has ordered " + orderId);
	// Removed here, so a second confirmation of the same order finds nothing and delivers nothing.
	Notes().At("orders").Remove(orderId);
	Json paid = ReadNote(server.account, "paid", Json::Array());
	paid.Append({{"orderId", orderId}, {"prodId", prodId}});
	Notes().Set("paid", paid);
	// Saved before the goods are handed over: after a restart Update still finds the order in
	// "paid".
	server.account.Save();
	deliveryTime = server.Now() + 1;
}

bool Cashier::Buy(const Goods &goods)
{
	if(!server.account.Charge(goods.currency, goods.price))
		return false;
	Deliver(goods);
	return true;
}

void Cashier::Deliver(const Goods &goods)
{
	for(const auto &[thing, count] : goods.content.Members())
		server.account.Add(RewardName(thing), count.As<int64_t>());
	if(goods.onDelivery)
		goods.onDelivery();
	// Compared as Text, because == on two char pointers would compare addresses.
	if(goods.currency == Text(Account::COUPONS))
		Notes().Set("purchases", PurchaseCount() + 1);
}

Json Cashier::Receipt(const Text &prodId, const Goods &goods) const
{
	Json receipt{{"prodId", prodId}, {"content2", goods.content}};
	if(int share = Relics::BonusPercent(server.account, ItemId::RELIC_WING); share && goods.content.Has("chip"))
		receipt.Set("artifact_addition", {{"itemId", Account::RELIC_WING}, {"ratio", share}});
	return receipt;
}

int64_t Cashier::PriceOf(const Text &prodId) { return int64_t(Config::products.Get(prodId, &Config::ProductConf::price)); }

int64_t Cashier::PurchaseCount() const
{
	int64_t count = 0;
	ReadMember(server.account.notes, "purchases", count);
	return count;
}

void Cashier::ListenToDeliveries()
{
	listeningVisit = server.VisitNumber();
	// Never shortens a wait that is already set.
	deliveryTime = max(deliveryTime, server.Now() + 1);
}

void Cashier::Update()
{
	if(!listeningVisit || listeningVisit != server.VisitNumber() || server.Now() < deliveryTime || !Notes().Has("paid"))
		return;
	Json paid = Notes().At("paid");
	// Taken out before the loop, so that the next Update does not deliver the same orders again.
	Notes().Remove("paid");
	for(const Json &order : paid.Items())
		if(optional<Goods> goods = FindGoods(order.At("prodId").ToText())) {
			Deliver(*goods);
			Json result = Receipt(order.At("prodId").ToText(), *goods);
			result.Set("orderId", order.At("orderId"));
			server.Send("prod_delivery", result);
		}
}
}
