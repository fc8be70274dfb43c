#pragma once

#include "MsgArtifactAddition.h"
#include "MsgGiftItem.h"
#include "client/net/MsgBase.h"

namespace Rivu {
// The content of a purchase, paid with coupons or through the platform. Each seller handles its goods in its own source, under the
// name that the table of goods gives for the delivery:
//
//     ON_DELIVERY(delivery, "golden_dice") { EventCenter::Trigger("evt_on_productdelivery", {delivery.prodId}); }
struct Delivery {
	Text prodId, orderId;
	// Amounts by the names of items, {"chip": 60000, "item:13101": 2}.
	Json content2 = Json::Object();
	std::optional<MsgArtifactAddition> artifactAddition;
	void Read(const Json &in);

	int64_t CountOf(const char *name) const;
	// The coins.
	int64_t chip() const { return CountOf("chip"); }
	// Holds the content back in the wallet, and returns it for the window that shows it. Call it once.
	Rewards BookRewards() const;

	using Handler = void (*)(const Delivery &delivery);
	// A name between underscores, such as "_card_", stands for all goods with this part in their ids: a way to pay on the web.
	static bool RegisterHandler(std::initializer_list<const char *> deliveries, Handler handler);
	// Whether there is a handler for these goods.
	static bool HasHandler(const Text &prodId);
	// False when these goods have none.
	bool CallHandler() const;
};
}

#define ON_DELIVERY(delivery, ...) ON_DELIVERY_AS(delivery, __COUNTER__, __VA_ARGS__)
#define ON_DELIVERY_AS(delivery, N, ...) ON_DELIVERY_NAMED(delivery, N, __VA_ARGS__)
#define ON_DELIVERY_NAMED(delivery, N, ...) \
	static void Deliver##N(const ::Rivu::Delivery &delivery); \
	[[maybe_unused]] static const bool isDeliveryHandled##N = ::Rivu::Delivery::RegisterHandler({__VA_ARGS__}, &Deliver##N); \
	static void Deliver##N([[maybe_unused]] const ::Rivu::Delivery &delivery)
