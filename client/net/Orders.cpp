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
		Cooldown answer;
		// isOpen: the server has not accepted the order yet. due: the orders paid with coupons and not delivered.
		bool isOpen = false;
		optional<int> price;
		Intent intent;
		int openDeliveries = 0;
		// The order that the platform charges for, and the start of that payment.
		Text forMoney;
		int64_t since = 0;
		bool isOverdue = false;
	};
	PerPlayer<map<Text, Order>> orders;

	// By then the platform's payment window covers the store.
	constexpr double PAYMENT_WINDOW_SECONDS = 3;
	// After PAYMENT_SECONDS the player has paid or given up; after OVERDUE_SECONDS the message of the delivery may be lost.
	constexpr double PAYMENT_SECONDS = 600, OVERDUE_SECONDS = 25;
	constexpr const char *DELIVERED_KEY = "delivered_orders";
	constexpr int MAX_DELIVERED = 20;
}

bool Orders::Place(const Text &prodId)
{
	Order &order = orders[prodId];
	if(!order.answer.Begin(15))
		return false;
	order.isOpen = true;
	order.intent = Intent::Latest();
	return true;
}

void Orders::Agree(const Text &prodId, int price) { orders[prodId].price = price; }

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
		order.forMoney = orderId;
		order.since = Time::Now();
		order.isOverdue = false;
	}
	else {
		order.answer.Begin(15);
		++order.openDeliveries;
	}
	return true;
}

bool Orders::AcceptDelivery(const Text &prodId)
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
	for(const auto &[prodId, order] : orders)
		if(order.openDeliveries)
			open.push_back({prodId, "", false});
		else if(!order.forMoney.empty() && Time::Now() - order.since < Time::Micros(PAYMENT_SECONDS))
			open.push_back({prodId, order.forMoney, true});
	return open;
}

bool Orders::IsOverdue()
{
	for(auto &[prodId, order] : orders)
		if(!order.forMoney.empty() && Time::Now() - order.since > Time::Micros(OVERDUE_SECONDS) && !exchange(order.isOverdue, true))
			return true;
	return false;
}

void Orders::Reopen(const Unsettled &order)
{
	Order &again = orders[order.prodId];
	again.openDeliveries = !order.isForMoney;
	again.forMoney = order.orderId;
	again.since = Time::Now();
}

bool Orders::Deliver(const Text &prodId, const Text &orderId)
{
	End(prodId);
	if(auto found = orders.find(prodId); found != orders.end() && found->second.forMoney == orderId)
		found->second.forMoney.clear();
	if(orderId.empty())
		return true;
	Text order = prodId + ":" + orderId;
	List<Text> known = Texts::Split(Settings::GetText(DELIVERED_KEY), "|");
	if(known.IndexOf(order) >= 0)
		return false;
	for(int i = 0; i < min(known.Size(), MAX_DELIVERED); ++i)
		order += "|" + known.At(i);
	Settings::SetText(DELIVERED_KEY, order);
	Settings::Save();
	return true;
}
}
