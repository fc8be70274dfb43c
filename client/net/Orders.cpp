#include "Orders.h"

#include "Listen.h"
#include "Cooldown.h"
#include "PerPlayer.h"
#include "Settings.h"

using namespace std;

namespace Rivu {
namespace {
	struct Order {
		Cooldown answer;
		// Nobody has taken it yet; and how many were paid for and have not come.
		bool isOpen = false;
		int due = 0;
	};
	PerPlayer<map<Text, Order>> orders;

	// The platform's own window is there by then.
	constexpr double PAYING = 3;
	constexpr const char *DELIVERED = "delivered_orders";
	constexpr int REMEMBERED = 20;
}

bool Orders::Place(const Text &prodId)
{
	Order &order = orders[prodId];
	if(!order.answer.Begin(15))
		return false;
	order.isOpen = true;
	return true;
}

bool Orders::IsOn(const Text &prodId) { return orders.contains(prodId) && orders[prodId].answer.IsOn(); }

// Whoever orders in his own way sees to it himself.
bool Orders::Accept(const Text &prodId, bool isForMoney)
{
	auto found = orders.find(prodId);
	if(found == orders.end())
		return true;
	Order &order = found->second;
	if(!exchange(order.isOpen, false))
		return false;
	order.answer.End();
	if(isForMoney)
		order.answer.Begin(PAYING);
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

bool Orders::Deliver(const Text &prodId, const Text &orderId)
{
	End(prodId);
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
