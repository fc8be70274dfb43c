#include "Orders.h"

#include "Cooldown.h"
#include "Intent.h"
#include "Listen.h"
#include "PerPlayer.h"
#include "Settings.h"

using namespace std;

namespace Rivu {
namespace {
	struct Order {
		// Runs while an answer is awaited.
		Cooldown answer;
		// The server has not accepted the order yet.
		bool isOpen = false;
		// The price that the player has agreed to.
		optional<int> price;
		Intent intent;
		// The number of orders that are paid with coupons and not delivered.
		int openDeliveries = 0;
		// The id of the order that the platform charges for.
		Text paymentId;
		int64_t paymentStartTime = 0;
		bool isOverdueReported = false;
	};
	PerPlayer<map<Text, Order>> orders;

	constexpr double ANSWER_SECONDS = 15;
	// By then the platform's payment window covers the store.
	constexpr double PAYMENT_WINDOW_SECONDS = 3;
	// By then the player has paid or given up.
	constexpr double PAYMENT_SECONDS = 600;
	// By then the message of the delivery may be lost.
	constexpr double OVERDUE_SECONDS = 25;
	constexpr const char *DELIVERED_KEY = "delivered_orders";
	constexpr int MAX_DELIVERED = 20;
}

bool Orders::Place(const Text &prodId)
{
	Order &order = orders[prodId];
	if(!order.answer.Begin(ANSWER_SECONDS))
		return false;
	order.isOpen = true;
	order.intent = Intent::Latest();
	return true;
}

void Orders::AgreeToPrice(const Text &prodId, int price) { orders[prodId].price = price; }

optional<int> Orders::AgreedPrice(const Text &prodId)
{
	auto found = orders.find(prodId);
	return found == orders.end() ? nullopt : found->second.price;
}

bool Orders::IsPending(const Text &prodId) { return orders.contains(prodId) && orders[prodId].answer.IsRunning(); }

// Orders that were not placed here are always accepted.
bool Orders::Accept(const Text &prodId, const Text &orderId, bool isForMoney)
{
	auto found = orders.find(prodId);
	if(found == orders.end())
		return true;

	Order &order = found->second;
	if(!exchange(order.isOpen, false))
		return false;
	order.answer.End();

	// The player has moved on, so no payment window opens.
	if(isForMoney && !order.intent.IsCurrent())
		return false;

	if(isForMoney) {
		order.answer.Begin(PAYMENT_WINDOW_SECONDS);
		order.paymentId = orderId;
		order.paymentStartTime = Time::Now();
		order.isOverdueReported = false;
	}
	else {
		order.answer.Begin(ANSWER_SECONDS);
		++order.openDeliveries;
	}
	return true;
}

bool Orders::EndCouponOrder(const Text &prodId)
{
	auto found = orders.find(prodId);
	if(found == orders.end())
		return true;
	if(!found->second.openDeliveries)
		return false;
	--found->second.openDeliveries;
	End(prodId);
	return true;
}

void Orders::End(const Text &prodId)
{
	if(auto found = orders.find(prodId); found != orders.end())
		found->second.answer.End();
}

// A new connection brings no answers to earlier requests.
LISTEN("socket_connect_success", Args)
{
	for(auto &[prodId, order] : orders)
		order.answer.End();
}

vector<Orders::Unsettled> Orders::OpenOrders()
{
	vector<Unsettled> open;
	for(const auto &[prodId, order] : orders) {
		if(order.openDeliveries)
			open.push_back({.prodId = prodId, .orderId = "", .isForMoney = false});
		else if(!order.paymentId.empty() && Time::Now() - order.paymentStartTime < Time::Micros(PAYMENT_SECONDS))
			open.push_back({.prodId = prodId, .orderId = order.paymentId, .isForMoney = true});
	}
	return open;
}

bool Orders::ReportOverdue()
{
	for(auto &[prodId, order] : orders) {
		const bool isOverdue = !order.paymentId.empty() && Time::Now() - order.paymentStartTime > Time::Micros(OVERDUE_SECONDS);
		if(isOverdue && !order.isOverdueReported) {
			order.isOverdueReported = true;
			return true;
		}
	}
	return false;
}

void Orders::Reopen(const Unsettled &order)
{
	Order &reopened = orders[order.prodId];
	reopened.openDeliveries = !order.isForMoney;
	reopened.paymentId = order.orderId;
	reopened.paymentStartTime = Time::Now();
}

bool Orders::EndMoneyOrder(const Text &prodId, const Text &orderId)
{
	End(prodId);
	if(auto found = orders.find(prodId); found != orders.end() && found->second.paymentId == orderId)
		found->second.paymentId.clear();
	if(orderId.empty())
		return true;
	const Text order = prodId + ":" + orderId;
	const List<Text> delivered = Texts::Split(Settings::GetText(DELIVERED_KEY), "|");
	if(delivered.IndexOf(order) >= 0)
		return false;
	Text newestFirst = order;
	for(int i = 0; i < min(delivered.Size(), MAX_DELIVERED); ++i)
		newestFirst += "|" + delivered.At(i);
	Settings::SetText(DELIVERED_KEY, newestFirst);
	Settings::Save();
	return true;
}
}
