#pragma once

#include "client/tables/Products.h"

namespace Rivu {
// The product's data for the platform.
using StoreProduct = Config::ProductConf;

// The two ways to pay with real money. The server confirms the payment.
struct PayChannel {
	// An accepted order, which is paid next.
	struct Order {
		Text prodId, orderId;
	};

	// Clients from some distributors know only the web page.
	static bool PaysOnWeb();
	// In the phone's store.
	static void ReqNormal(const Order &order);
	// On the web page, where the player selects the goods again.
	static void ReqVX();
};
}
