#include "Cashier.h"

#include "Relics.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "engine/core/Log.h"

using namespace std;

namespace Rivu {
namespace {
	// The time from the payment to the delivery, or from the moment when the client has begun to listen.
	constexpr double DELIVERY_SECONDS = 1;
	// When the player has first ordered something: all numbers of orders begin with it.
	const SavedValue<int64_t> FIRST_ORDER_TIME{"firstOrderTime"};
	const SavedValue<int> ORDER_COUNT{"orderCount"};

	vector<Cashier::Seller> &Sellers()
	{
		static vector<Cashier::Seller> sellers;
		return sellers;
	}

	// Relics add coins to purchases; medals are won, and buy what they promise.
	bool HasBonus(const Goods &goods) { return goods.currency != Goods::MEDALS && goods.content.contains(CurrencyId::COINS); }

	// Deliveries have short names for money: "chip" for "user:chip".
	Json DeliveryContent(const Goods &goods)
	{
		Json content = Json::Object();
		for(const auto &[itemId, count] : goods.content)
			content.Set(Config::ServerName(itemId), count);
		return content;
	}

	// What the player gets for a paid product that has left the shop meanwhile: its price in coupons.
	Goods PaidBack(const Text &prodId)
	{
		const Obj<Config::ProductConf> product = Config::GetProduct(prodId);
		const bool costsMoney = product && product->prodType == Config::ProductConf::MONEY;
		const int64_t coupons = Cashier::PriceOf(prodId) * (costsMoney ? GameRules::COUPONS_PER_DOLLAR : 1);
		return {.price = coupons, .content = {{CurrencyId::COUPONS, coupons}}};
	}
}

bool Cashier::Register(Seller seller)
{
	Sellers().push_back(seller);
	return true;
}

optional<Goods> Cashier::FindGoods(const Text &prodId) const
{
	for(Seller seller : Sellers()) {
		if(optional<Goods> goods = seller(server, prodId)) {
			if(HasBonus(*goods)) {
				int64_t &coins = goods->content.at(CurrencyId::COINS);
				coins = Relics::WithPurchaseBonus(server.account, coins);
			}
			return goods;
		}
	}
	return {};
}

int64_t Cashier::PriceOf(const Text &prodId) { return int64_t(Config::products.Get(prodId, &Config::ProductConf::price)); }

Text Cashier::PlaceOrder(const Text &prodId)
{
	// How many open orders are kept: many are never paid, or paid with coupons, which need no order.
	constexpr int MAX_ORDERS = 20;
	Account &account = server.account;

	if(!account.Has(FIRST_ORDER_TIME))
		account.Write(FIRST_ORDER_TIME, server.NowSeconds());
	account.Increase(ORDER_COUNT);
	const Text orderId = to_string(account.Read(FIRST_ORDER_TIME)) + "-" + to_string(account.Read(ORDER_COUNT));

	Json orders = account.Read(OPEN_ORDERS);
	if(orders.Size() >= MAX_ORDERS)
		orders.Remove(orders.Members().At(0).name);
	orders.Set(orderId, prodId);
	account.Write(OPEN_ORDERS, orders);
	return orderId;
}

void Cashier::ConfirmPayment(const Text &orderId)
{
	Account &account = server.account;
	Json orders = account.Read(OPEN_ORDERS);
	const Text prodId = orders.At(orderId).ToText();
	if(prodId.empty())
		return Log::Warning("sandbox: nobody has ordered " + orderId);

	orders.Remove(orderId);
	account.Write(OPEN_ORDERS, orders);

	vector<PaidOrder> paid = account.Read(PAID_ORDERS);
	paid.push_back({orderId, prodId});
	account.Write(PAID_ORDERS, paid);
	account.Save();
	deliveryTime = server.Now() + DELIVERY_SECONDS;
}

bool Cashier::Buy(const Goods &goods)
{
	if(goods.currency == Goods::MONEY ||
		!server.account.Spend(goods.currency == Goods::MEDALS ? CurrencyId::MEDALS : CurrencyId::COUPONS, goods.price))
		return false;
	Deliver(goods);
	return true;
}

Json Cashier::Receipt(const Text &prodId, const Goods &goods) const
{
	Json receipt{{"prodId", prodId}, {"content2", DeliveryContent(goods)}};
	if(HasBonus(goods))
		Relics::AddBonus(server.account, receipt, ItemId::RELIC_WING);
	return receipt;
}

void Cashier::ListenToDeliveries()
{
	listeningVisit = server.line.VisitNumber();
	deliveryTime = max(deliveryTime, server.Now() + DELIVERY_SECONDS);
}

void Cashier::Update()
{
	const bool isListening = server.line.IsPlayerHere() && listeningVisit == server.line.VisitNumber();
	if(!isListening || server.Now() < deliveryTime || !server.account.Has(PAID_ORDERS))
		return;

	constexpr double RETRY_SECONDS = 60;
	vector<PaidOrder> left;
	for(const PaidOrder &order : server.account.Read(PAID_ORDERS)) {
		if(!server.RunWhole("delivery", [&] { DeliverPaid(order); }))
			left.push_back(order);
	}
	if(left.empty())
		return server.account.Remove(PAID_ORDERS);
	// What could not be delivered is tried again.
	server.account.Write(PAID_ORDERS, left);
	deliveryTime = server.Now() + RETRY_SECONDS;
}

void Cashier::DeliverPaid(const PaidOrder &order)
{
	const optional<Goods> offered = FindGoods(order.prodId);
	const Goods goods = offered ? *offered : PaidBack(order.prodId);
	Deliver(goods);
	Json result = Receipt(order.prodId, goods);
	result.Set("orderId", order.orderId);
	server.Send("prod_delivery", result);
}

void Cashier::Deliver(const Goods &goods)
{
	for(const auto &[itemId, count] : goods.content)
		server.account.Add(itemId, count);
	if(goods.onDelivery)
		goods.onDelivery();
	if(goods.currency != Goods::MEDALS)
		server.account.Increase(Saved::PURCHASES);
}
}
