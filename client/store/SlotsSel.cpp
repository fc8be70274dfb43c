/*
 * Shows an order with its name and price and sends it down the road of payment that the player
 * taps. Open hands the order to the window, OnStart displays it, and either button takes it out of
 * the window before paying, so that one window starts at most one payment.
 */
#include "SlotsSel.h"

#include "SlotsStoreModel.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	// "60 Coupons"; other goods have a name that says it all.
	Text NameOf(const StoreProduct &product)
	{
		const Text name = Config::Str(product.displayName);
		// Looks the pack up by its price, so the price in the table of products has to match that
		// of the pack. Without a match the plain name is shown.
		const Obj<Config::ConfigShop> pack = product.delivery.ends_with("coupons") ? Config::GetCouponsFor(product.price) : nullptr;
		return pack ? Numbers::Format(pack->number) + " " + name : name;
	}
}

bool SlotsSel::Open(const PayChannel::Order &order)
{
	Ref<SlotsSel> window = Popup::Show<SlotsSel>("slots_hall_store", "SlotsSel");
	// OnStart reads `order`, so it has to be set before that runs.
	if(window)
		window->order = order;
	return bool(window);
}

void SlotsSel::OnStart()
{
	vx_bg->SetActive(SlotsStoreModel::hasVx());
	// An order for an unknown product hides the goods, but the buttons still work.
	Obj<StoreProduct> product = order ? Config::GetProduct(order->prodId) : nullptr;
	goods->SetActive(product != nullptr);
	if(product) {
		textName->text = NameOf(*product);
		textPrice->text = "$" + Texts::Number(product->price, "0.##");
	}
}

void SlotsSel::OnBtnHuawei()
{
	CloseWindow();
	// `exchange` empties `order` and returns what it held, so a second tap gets nothing and pays
	// nothing.
	if(const optional<PayChannel::Order> chosen = exchange(order, nullopt))
		PayChannel::ReqNormal(*chosen);
}

void SlotsSel::OnBtnVx()
{
	CloseWindow();
	// The order only decides whether to go on; ReqVX is not given it.
	if(exchange(order, nullopt))
		PayChannel::ReqVX();
}

REFLECT(SlotsSel, WindowBase)
{
	FIELDS(vx_bg, goods, textName, textPrice);
	METHODS(OnBtnHuawei, OnBtnVx, OnBtnClose);
}
}
