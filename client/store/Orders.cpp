#include "Orders.h"

#include "client/core/Cooldown.h"
#include "client/core/Listen.h"
#include "client/core/PerPlayer.h"
#include "client/net/Intent.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
namespace {
	// A payment with real money through the platform.
	struct Payment {
		Text orderId;
		Time::Moment startTime = 0;
		bool isOverdueTold = false;
	};

	// The player places an order, the server accepts it, and the client pays and awaits the delivery. When an answer takes too long, the
	// player may order again.
	struct Order {
		// Runs while an answer is awaited.
		Cooldown answerWait;
		// The price that the player has agreed to.
		optional<int> price;
		// The intent of the order that the server has not accepted yet.
		optional<Intent> placed;
		// The number of orders that are paid with coupons and not delivered.
		int undeliveredCouponOrders = 0;
		optional<Payment> payment;

		// An order has been delivered or refused. If the player has placed the next one meanwhile, that still awaits its answer.
		void EndWait()
		{
			if(!placed)
				answerWait.End();
		}
	};
	PerPlayer<map<Text, Order>> orders;

	// Null when no order for the product was placed here.
	Order *FindOrder(const Text &prodId)
	{
		auto found = orders.find(prodId);
		return found == orders.end() ? nullptr : &found->second;
	}

	constexpr double ANSWER_SECONDS = 15;
	// Until then the store may still be seen: after that the platform's payment window covers it.
	constexpr double PAYMENT_WINDOW_SECONDS = 3;
	// The player has paid or given up by then.
	constexpr double PAYMENT_SECONDS = 600;
	// A delivery that has not come by then may be lost.
	constexpr double OVERDUE_SECONDS = 25;
	constexpr const char *DELIVERED_SETTING = "delivered_orders";
	constexpr int MAX_DELIVERED = 20;
}

bool Orders::Place(const Text &prodId)
{
	Order &order = orders[prodId];
	if(!order.answerWait.Begin(ANSWER_SECONDS))
		return false;
	order.placed = Intent::Latest();
	return true;
}

void Orders::AgreeToPrice(const Text &prodId, int price) { orders[prodId].price = price; }

optional<int> Orders::AgreedPrice(const Text &prodId)
{
	const Order *order = FindOrder(prodId);
	return order ? order->price : nullopt;
}

bool Orders::AwaitsAnswer(const Text &prodId)
{
	const Order *order = FindOrder(prodId);
	return order && order->answerWait.IsRunning();
}

bool Orders::IsPlaced(const Text &prodId)
{
	const Order *order = FindOrder(prodId);
	return order && order->placed;
}

bool Orders::AcceptForCoupons(const Text &prodId)
{
	Order *order = FindOrder(prodId);
	if(!order || !order->placed)
		return false;

	order->placed.reset();
	order->answerWait.Restart(ANSWER_SECONDS);
	++order->undeliveredCouponOrders;
	return true;
}

bool Orders::AcceptForMoney(const Text &prodId, const Text &orderId)
{
	Order *order = FindOrder(prodId);
	const optional<Intent> placed = order ? exchange(order->placed, nullopt) : nullopt;
	if(!placed)
		return false;

	order->answerWait.End();
	// The player has moved on, so no payment window opens.
	if(!placed->IsCurrent())
		return false;
	order->answerWait.Begin(PAYMENT_WINDOW_SECONDS);
	order->payment = Payment{.orderId = orderId, .startTime = Time::Now()};
	return true;
}

void Orders::AllowNext(const Text &prodId)
{
	if(Order *order = FindOrder(prodId))
		order->answerWait.End();
}

bool Orders::SettleCouponOrder(const Text &prodId)
{
	Order *order = FindOrder(prodId);
	if(!order)
		return true;
	if(!order->undeliveredCouponOrders)
		return false;
	--order->undeliveredCouponOrders;
	order->EndWait();
	return true;
}

bool Orders::SettleMoneyOrder(const Text &prodId, const Text &orderId)
{
	// The delivery of another order, or of one for the second time, changes nothing for the current one.
	Order *order = FindOrder(prodId);
	if(order && order->payment && order->payment->orderId == orderId) {
		order->payment.reset();
		order->EndWait();
	}
	if(orderId.empty())
		return true;

	const Text orderKey = prodId + ":" + orderId;
	const SharedList<Text> delivered = Texts::Split(Settings::GetText(DELIVERED_SETTING), "|");
	if(delivered.Has(orderKey))
		return false;
	Text newestFirst = orderKey;
	for(int i = 0; i < min(delivered.Size(), MAX_DELIVERED); ++i)
		newestFirst += "|" + delivered.At(i);
	Settings::SetText(DELIVERED_SETTING, newestFirst);
	Settings::Save();
	return true;
}

vector<Orders::OpenOrder> Orders::OpenOrders()
{
	vector<OpenOrder> open;
	for(const auto &[prodId, order] : orders) {
		for(int i = 0; i < order.undeliveredCouponOrders; ++i)
			open.push_back({.prodId = prodId, .orderId = "", .isForMoney = false});
		if(order.payment && !Time::IsOlder(order.payment->startTime, PAYMENT_SECONDS))
			open.push_back({.prodId = prodId, .orderId = order.payment->orderId, .isForMoney = true});
	}
	return open;
}

bool Orders::TakeNewlyOverdue()
{
	for(auto &[prodId, order] : orders) {
		if(!order.payment || order.payment->isOverdueTold)
			continue;
		if(Time::IsOlder(order.payment->startTime, OVERDUE_SECONDS)) {
			order.payment->isOverdueTold = true;
			return true;
		}
	}
	return false;
}

void Orders::Reopen(const vector<OpenOrder> &open)
{
	// After another login of the same player, the orders are still known: they must not count twice.
	for(const OpenOrder &order : open)
		orders[order.prodId].undeliveredCouponOrders = 0;

	for(const OpenOrder &order : open) {
		Order &reopened = orders[order.prodId];
		if(order.isForMoney)
			reopened.payment = Payment{.orderId = order.orderId, .startTime = Time::Now()};
		else
			++reopened.undeliveredCouponOrders;
	}
}

// A new connection brings no answers to earlier requests.
LISTEN("socket_connect_success")
{
	for(auto &[prodId, order] : orders)
		order.answerWait.End();
}
}
