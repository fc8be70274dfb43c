/*
 * Keeps a table of handlers by delivery name, which Sell fills while static objects are
 * initialised, and passes each purchase that arrives to the handler found for it.
 */
#include "Delivery.h"

#include "EventCenter.h"
#include "Products.h"

namespace Rivu {
namespace {
	std::map<Text, Delivery::Handler> &Sellers()
	{
		// Created at the first call, because Sell runs from static initialisers in several
		// sources, whose order is not fixed.
		static std::map<Text, Delivery::Handler> sellers;
		return sellers;
	}

	Delivery::Handler SellerOf(const Text &prodId)
	{
		if(auto seller = Sellers().find(Config::DeliveryOf(prodId)); seller != Sellers().end())
			return seller->second;
		// Reached only without an exact match: a product "web_card_5" finds the handler of
		// "_card_".
		for(const auto &[part, seller] : Sellers()) {
			if(part.starts_with('_') && prodId.find(part) != Text::npos)
				return seller;
		}
		return nullptr;
	}
}

void Delivery::Read(const Json &in)
{
	READ(in, prodId, orderId);
	if(Json content = in.At("content2"); content.IsObject())
		content2 = content;
	// CountOf looks into `content2`, which must be read by now.
	chip = CountOf("chip");
	artifactAddition = MsgArtifactAddition::FromJson(in);
}

int64_t Delivery::CountOf(const char *name) const
{
	int64_t count = 0;
	ReadMember(content2, name, count);
	return count;
}

bool Delivery::Sell(std::initializer_list<const char *> deliveries, Handler handler)
{
	for(const char *name : deliveries) {
		if(!Sellers().emplace(name, handler).second)
			Log::Error(Text("two deliver ") + name);
	}
	return true;
}

bool Delivery::IsSold(const Text &prodId) { return SellerOf(prodId); }

void Delivery::Arrive() const
{
	if(Handler seller = SellerOf(prodId))
		seller(*this);
	EventCenter::Trigger("evt_delivered", {prodId});
	EventCenter::Trigger("evt_vip_info_change");
}
}
