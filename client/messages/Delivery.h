#pragma once

#include "MsgBase.h"
#include "MsgGiftItem.h"

namespace Rivu {
// What a purchase has brought, paid with coupons or through the platform. Whoever sells something says in his own source
// what happens when it comes, by what the table of goods calls its delivery:
//
//     DELIVERED(got, "golden_dice") { EventCenter::Trigger("evt_on_productdelivery", {got.prodId}); }
struct Delivery {
	Text prodId, orderId;
	// By the names of things, {"chip": 60000, "item:13101": 2}.
	Json content2 = Json::Object();
	int64_t chip = 0;
	std::optional<MsgArtifactAddition> artifactAddition;
	void Read(const Json &in);

	int64_t Count(const char *thing) const;
	// For the window that shows them: they come into the wallet with it, once for each call.
	Rewards Paid() const { return GetRewardDict(content2); }

	using Handler = void (*)(const Delivery &got);
	// A part between underscores, "_card_", stands for all goods that have it in their own names: a way to pay on the web.
	static bool Sell(std::initializer_list<const char *> deliveries, Handler handler);
	// Whether somebody credits it already.
	static bool IsSold(const Text &prodId);
	// Calls who sells it. Raises "evt_delivered" and "evt_vip_info_change".
	void Arrive() const;
};
}

#define DELIVERED(got, ...) DELIVERED_AS(got, __COUNTER__, __VA_ARGS__)
#define DELIVERED_AS(got, N, ...) DELIVERED_NAMED(got, N, __VA_ARGS__)
#define DELIVERED_NAMED(got, N, ...) \
	static void Deliver##N(const ::Rivu::Delivery &got); \
	[[maybe_unused]] static const bool isSold##N = ::Rivu::Delivery::Sell({__VA_ARGS__}, &Deliver##N); \
	static void Deliver##N([[maybe_unused]] const ::Rivu::Delivery &got)
