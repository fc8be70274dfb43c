/*
 * Reads a purchase and passes it to the function registered for its goods. Registration fills two
 * tables, one by delivery name and one by part of the product id; HasHandler and CallHandler
 * search them in the same way, so their answers agree.
 */
#include "Delivery.h"

#include "PaidRewards.h"
#include "client/tables/Products.h"

using namespace std;

namespace Rivu {
namespace {
	using Handlers = map<Text, Delivery::Handler>;

	Handlers &HandlersByDelivery()
	{
		// Created at the first call, since ON_DELIVERY registers from static initialisers of other
		// sources, whose order is not fixed.
		static Handlers handlers;
		return handlers;
	}

	Handlers &HandlersByIdPart()
	{
		static Handlers handlers;
		return handlers;
	}

	// An exact delivery name wins over a part of the id. Among parts, the first match in the map's
	// alphabetical order is taken: "_card_" is found in "web_card_5".
	Delivery::Handler HandlerOf(const Text &prodId)
	{
		const Handlers &exact = HandlersByDelivery();
		if(auto handler = exact.find(Config::DeliveryOf(prodId)); handler != exact.end())
			return handler->second;
		for(const auto &[part, handler] : HandlersByIdPart()) {
			if(prodId.find(part) != Text::npos)
				return handler;
		}
		return nullptr;
	}
}

void Delivery::Read(const Json &in)
{
	READ(in, prodId, orderId);
	// Anything but an object leaves the empty object in place, so CountOf gives 0.
	if(Json content = in.At("content2"); content.IsObject())
		content2 = content;
	artifactAddition = MsgArtifactAddition::FromJson(in);
}

int64_t Delivery::CountOf(const char *name) const
{
	int64_t count = 0;
	ReadMember(content2, name, count);
	return count;
}

Rewards Delivery::BookRewards() const { return GetRewardDict(content2); }

bool Delivery::RegisterHandler(initializer_list<const char *> deliveries, Handler handler)
{
	for(const char *name : deliveries) {
		// The first character alone picks the table. A name that is taken keeps its first handler,
		// and the second is only logged.
		Handlers &handlers = *name == '_' ? HandlersByIdPart() : HandlersByDelivery();
		if(!handlers.emplace(name, handler).second)
			Log::Error(Text("two deliver ") + name);
	}
	return true;
}

bool Delivery::HasHandler(const Text &prodId) { return HandlerOf(prodId); }

bool Delivery::CallHandler() const
{
	const Handler handler = HandlerOf(prodId);
	if(handler)
		handler(*this);
	return handler;
}
}
