#pragma once

#include "PerPlayer.h"
#include "Products.h"
#include "WindowBase.h"

namespace Rivu {
// The product's data for the platform.
using StoreProduct = Config::ProductConf;

// Payments with real money: through the phone's store, or on a web page. The server confirms them.
struct PayChannel {
	// Picks the way to pay by the shop that distributed this client.
	static void ReqSdkBuy(const Text &prodId, const Text &orderId);
	static void ReqNormal(const Text &prodId, const Text &orderId);
	static void ReqVX();
};
}

namespace NS_SLOTS {
// The player selects here how to pay, if both ways are open: in the phone's store or on a web page.
class SlotsSel : public WindowBase {
public:
	void OnStart() override;
	void OnBtnHuawei();
	void OnBtnVx();
	void OnBtnClose() { CloseWindow(); }

	// The order that the next window asks about.
	static void SetOrder(const Text &product, const Text &order);

	Ref<Node> vx_bg, goods;
	Ref<Label> textName, textPrice;

private:
	static inline PerPlayer<Text> prodId, orderId;
};
}
