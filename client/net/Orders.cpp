#include "Orders.h"

#include "Listen.h"
#include "Cooldown.h"
#include "PerPlayer.h"
#include "Settings.h"
#include "Wish.h"

using namespace std;

namespace Rivu {
namespace {
	struct Order {
		Cooldown answer;
		// Nobody has taken it yet; and how many were paid for and have not come.
		bool isOpen = false;
		Wish wish;
		int due = 0;
		// What the platform was asked to take money for, and since when.
		Text forMoney;
		int64_t since = 0;
		bool isOverdue = false;
	};
	PerPlayer<map<Text, Order>> orders;

	// The platform's own window is there by then.
	constexpr double PAYING = 3;
	// By then he has paid, or thought better of it.
	constexpr double PAID_WITHIN = 600, OVERDUE = 25;
	constexpr const char *DELIVERED = "delivered_orders";
	constexpr int REMEMBERED = 20;
}

bool Orders::Place(const Text &prodId)
{
	Order &order = orders[prodId];
	if(!order.answer.Begin(15))
		return false;
	order.isOpen = true;
	order.wish = Wish::Newest();
	return true;
}

bool Orders::IsOn(const Text &prodId) { return orders.contains(prodId) && orders[prodId].answer.IsOn(); }

// Whoever orders in his own way sees to it himself.
bool Orders::Accept(const Text &prodId, const Text &orderId, bool isForMoney)
{
	auto found = orders.find(prodId);
	if(found == orders.end())
		return true;
	Order &order = found->second;
	if(!exchange(order.isOpen, false))
		return false;
	order.answer.End();
	// Nobody is asked for money who has gone elsewhere.
	if(isForMoney && !order.wish.Holds())
		return false;
	if(isForMoney) {
		order.answer.Begin(PAYING);
		order.forMoney = orderId;
		order.since = Time::Now();
		order.isOverdue = false;
	}
	else {
		order.answer.Begin(15);
		++order.due;
	}
	return true;
}

bool Orders::Settle(const Text &prodId)
{
	auto found = orders.find(prodId);
	if(found == orders.end())
		return true;
	if(!found->second.due)
		return false;
	--found->second.due;
	End(prodId);
	return true;
}

void Orders::End(const Text &prodId)
{
	if(auto found = orders.find(prodId); found != orders.end())
		found->second.answer.End();
}

// Answers that were on their way are gone with the old connection.
LISTEN("socket_connect_success", Args)
{
	for(auto &[prodId, order] : orders)
		order.answer.End();
}

vector<Orders::Unsettled> Orders::Open()
{
	vector<Unsettled> open;
	for(const auto &[prodId, order] : orders)
		if(order.due)
			open.push_back({prodId, "", false});
		else if(!order.forMoney.empty() && Time::Now() - order.since < Time::Micros(PAID_WITHIN))
			open.push_back({prodId, order.forMoney, true});
	return open;
}

bool Orders::IsOverdue()
{
	for(auto &[prodId, order] : orders)
		if(!order.forMoney.empty() && Time::Now() - order.since > Time::Micros(OVERDUE) && !exchange(order.isOverdue, true))
			return true;
	return false;
}

void Orders::Reopen(const Unsettled &order)
{
	Order &again = orders[order.prodId];
	again.due = !order.isForMoney;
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
	List<Text> known = Texts::Split(Settings::GetText(DELIVERED), "|");
	if(known.IndexOf(order) >= 0)
		return false;
	for(int i = 0; i < min(known.Size(), REMEMBERED); ++i)
		order += "|" + known.At(i);
	Settings::SetText(DELIVERED, order);
	Settings::Save();
	return true;
}
}
