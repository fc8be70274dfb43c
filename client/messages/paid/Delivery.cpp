#include "Delivery.h"

#include "PaidRewards.h"
#include "client/tables/Products.h"

using namespace std;

namespace Rivu {
namespace {
	map<Text, Delivery::Handler> &Handlers()
	{
		static map<Text, Delivery::Handler> handlers;
		return handlers;
	}

	Delivery::Handler HandlerOf(const Text &prodId)
	{
		if(auto handler = Handlers().find(Config::DeliveryOf(prodId)); handler != Handlers().end())
			return handler->second;
		for(const auto &[part, handler] : Handlers()) {
			if(part.starts_with('_') && prodId.find(part) != Text::npos)
				return handler;
		}
		return nullptr;
	}
}

void Delivery::Read(const Json &in)
{
	READ(in, prodId, orderId);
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
		if(!Handlers().emplace(name, handler).second)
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
