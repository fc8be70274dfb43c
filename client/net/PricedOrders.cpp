/*
 * Finds the price of an order, writes it into the request, and turns a refusal that names another
 * price into a question to the player. PriceOf takes the price agreed in SendAt if there is one,
 * or else the price from the tables. Begin then notes the order under its short name, and
 * AskAfterRefusal takes it out again when a message of that name comes.
 */
#include "PricedOrders.h"

#include "MessageNames.h"
#include "client/player/Me.h"
#include "client/tables/Items.h"
#include "client/tables/Weapons.h"

using namespace std;

namespace Rivu {
namespace {
	struct SentOrder {
		PricedOrder order;
		Time::Moment sendTime;
	};

	// The last order of each name that has no answer yet.
	map<Text, SentOrder> sentOrders;

	OrderPrice PriceOfItem(int itemId, int count)
	{
		// The count is widened before multiplying, so that a large product does not overflow an
		// int.
		return {.amount = int64_t(count) * Config::items.Get(itemId, &Config::Item::price), .itemId = itemId, .count = count};
	}

	OrderPrice PriceOfSkill(int skillId)
	{
		const Obj<Config::Item> item = Config::items.FindIf([&](const Config::Item &other) { return other.skillId == skillId; });
		return item ? PriceOfItem(item->itemId, 1) : OrderPrice();
	}

	OrderPrice PriceByTables(const Text &name, const Json &params)
	{
		int count = 0, skillId = 0, useDmd = 0;
		ServerItemId itemId{};
		READ(params, count, itemId, skillId, useDmd);

		if(name == "item_fish_buy")
			return PriceOfItem(ItemId::FromServer(itemId), count);
		// A skill costs a card, or diamonds in place of it.
		if(name == "skill" && useDmd)
			return PriceOfSkill(skillId);
		if(name == "gup")
			return {.amount = Config::weaponUnlocks.Get(Me::weaponId(), &Config::WeaponUnlock::unlockCost)};
		if(name == "wpForge")
			return {.amount = Config::forges.Get(Me::weaponId(), &Config::Forge::diamond)};
		// PriceOf turns an amount of 0 into no price.
		return {};
	}
}

void PricedOrders::SendAt(const OrderPrice &price, const function<void()> &send)
{
	// The destructor puts the outer price back even if the call throws, so SendAt calls can nest.
	// Only a pointer is kept, and it is gone before the caller's price is.
	struct Agreement {
		explicit Agreement(const OrderPrice &price) : outer(exchange(agreed, &price)) {}
		~Agreement() { agreed = outer; }
		const OrderPrice *const outer;
	} agreement(price);
	send();
}

optional<OrderPrice> PricedOrders::PriceOf(const Json &request)
{
	const Text name = MessageNames::Of(request);
	const Json params = request.At("params");
	if(!MessageNames::CanCost(name) || !params.IsObject())
		return nullopt;
	if(agreed)
		return *agreed;
	const OrderPrice price = PriceByTables(MessageNames::Short(name), params);
	return price.amount > 0 ? optional(price) : nullopt;
}

Json PricedOrders::Begin(const PricedOrder &order)
{
	// A newer order of the same name replaces the older one, so a refusal is matched with the
	// newest.
	sentOrders[MessageNames::Short(MessageNames::Of(order.request))] = {.order = order, .sendTime = Time::Now()};
	Json priced = order.request;
	priced["params"].Set("price", order.price.amount);
	return priced;
}

bool PricedOrders::AskAfterRefusal(const Text &key, const Json &message)
{
	constexpr double ANSWER_SECONDS = 25;
	auto sent = sentOrders.find(MessageNames::Short(key));
	if(sent == sentOrders.end())
		return false;
	// This is a copy, since erasing destroys the entry. The entry goes whatever the message says.
	auto [order, sendTime] = sent->second;
	sentOrders.erase(sent);

	const Json result = message.At("result");
	if(!result.IsObject() || !result.Has("newPrice") || Time::IsOlder(sendTime, ANSWER_SECONDS))
		return false;
	order.price.amount = result.At("newPrice").As<int>();
	order.causes = RequestTracker::CurrentCauses();
	if(ask)
		ask(order);
	return true;
}

void PricedOrders::ReadGreeting(const Json &userInfo)
{
	bool checksPrices = false;
	READ(userInfo, checksPrices);
	areChecked = checksPrices;
}
}
