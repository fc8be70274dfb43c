/*
 * Starts a payment with real money, through the platform's SDK or on the web page, and tells by
 * the channel which clients must use the page.
 */
#include "PayChannel.h"

#include "client/core/Global.h"
#include "client/platform/SDKInterface.h"
#include "client/player/Me.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
bool PayChannel::PaysOnWeb()
{
	const Text channel = Global::channelType();
	return channel == "xiaomi" || channel == "facebook";
}

void PayChannel::ReqNormal(const Order &order)
{
	Obj<StoreProduct> product = Config::GetProduct(order.prodId);
	// A product that is not in the table is still sent, with an empty name and a price of 0.
	const Text name = product ? product->displayName : "";
	const Text price = Texts::Number(product ? product->price : 0, "0.##");
	SDKInterface::Inst().payDiamond(order.prodId, "1", name, price, "", order.orderId, 0, Me::userId());
}

void PayChannel::ReqVX() { SDKInterface::Inst().GoVX(); }
}
