#include "PayChannel.h"

#include "Global.h"
#include "Me.h"
#include "Numbers.h"
#include "Popup.h"
#include "SDKInterface.h"
#include "SlotsStoreModel.h"
#include "StoreSender.h"
#include "View.h"

using namespace std;

namespace Rivu {
using NS_SLOTS::SlotsSel;

void PayChannel::ReqSdkBuy(const Text &prodId, const Text &orderId)
{
	if(NetSender::PaysOnWeb())
		return ReqVX();
	SlotsSel::SetOrder(prodId, orderId);
	const bool hasChoice = Global::channelType() == "zwhuawei" && NS_SLOTS::SlotsStoreModel::hasVx;
	if(!hasChoice || !Popup::Show("slots_hall_store", "SlotsSel"))
		ReqNormal(prodId, orderId);
}

void PayChannel::ReqNormal(const Text &prodId, const Text &orderId)
{
	Obj<StoreProduct> product = Config::GetProduct(prodId);
	const Text name = product ? product->displayName : "";
	const Text price = Texts::Number(product ? product->price : 0, "0.##");
	SDKInterface::Inst().payDiamond(prodId, "1", name, price, "", orderId, 0, Me::userId);
}

void PayChannel::ReqVX() { SDKInterface::Inst().GoVX(); }
}

namespace NS_SLOTS {
namespace {
	// "60 Coupons"; other goods have a name that says it all.
	Text NameOf(const StoreProduct &product)
	{
		const Text name = Config::Str(product.displayName);
		const Obj<Config::ConfigShop> pack = product.delivery.ends_with("coupons") ? Config::GetCouponsFor(product.price) : nullptr;
		return pack ? Numbers::Format(pack->number) + " " + name : name;
	}
}

void SlotsSel::OnStart()
{
	vx_bg->SetActive(SlotsStoreModel::hasVx);
	Obj<StoreProduct> product = Config::GetProduct(prodId);
	goods->SetActive(product != nullptr);
	if(product) {
		textName->text = NameOf(*product);
		textPrice->text = "$" + Texts::Number(product->price, "0.##");
	}
}

// Closes first, so that the player cannot pay twice.
void SlotsSel::OnBtnHuawei()
{
	CloseWindow();
	if(Text chosen = exchange(prodId, ""); !chosen.empty())
		PayChannel::ReqNormal(chosen, orderId);
}

void SlotsSel::OnBtnVx()
{
	CloseWindow();
	if(!exchange(prodId, "").empty())
		PayChannel::ReqVX();
}

void SlotsSel::SetOrder(const Text &product, const Text &order)
{
	prodId = product;
	orderId = order;
}

REFLECT(SlotsSel, WindowBase)
{
	FIELDS(vx_bg, goods, textName, textPrice);
	METHODS(OnBtnHuawei, OnBtnVx, OnBtnClose);
}
}
