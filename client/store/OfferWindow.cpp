/*
 * Runs a window that sells one thing for coupons. Closing it by the cross or the back key opens
 * the next window that LobbyPopGifts has queued; a delivery of its product, or the success event
 * of a subclass, empties that queue before the window closes.
 */
#include "OfferWindow.h"

#include "BI.h"
#include "BackKey.h"
#include "CouponSale.h"
#include "GameRules.h"
#include "LobbyPopGifts.h"
#include "NetSender.h"
#include "View.h"

namespace Rivu {
using NS_SLOTS::LobbyPopGifts;

// The back key does the same as the cross.
void OfferWindow::OnCreate()
{
	WindowBase::OnCreate();
	BackKey::DelBackKey({this, &OfferWindow::CloseWindow});
	BackKey::RegisterBackKey({this, &OfferWindow::OnBtnClose});
}

void OfferWindow::OnStart()
{
	Text name = Kind().Name();
	// Reports the bare class name: "NS_SLOTS::SlotsNewStoreGift" becomes "SlotsNewStoreGift".
	// Without a separator, npos + 1 is 0 and the whole name stays.
	BI::ReportBi(POP_SHOW_GIFT, {"price", price, "proj_product_id", prodId, "pop_name", name.substr(name.find_last_of(".:") + 1)});
}

void OfferWindow::OnDestroy()
{
	// Undoes OnCreate; a handler left behind would call a destroyed window.
	BackKey::DelBackKey({this, &OfferWindow::OnBtnClose});
	WindowBase::OnDestroy();
}

void OfferWindow::OnBtnBuy() { CouponSale::Offer(prodId, count, itemName, price, question); }

void OfferWindow::OnBtnClose()
{
	CloseWindow();
	LobbyPopGifts::PopStoreWindow();
}

void OfferWindow::OnDelivered(Args args)
{
	if(args.At(0).As<Text>() == prodId)
		OnBought({});
}

void OfferWindow::OnBought(Args)
{
	// A purchase can be reported by evt_delivered and by the subclass's own event; the second
	// report does nothing.
	if(std::exchange(isBought, true))
		return;
	LobbyPopGifts::ClearPops();
	CloseWindow();
}

void FirstCharge::OnPennySuccess(Args args)
{
	NetSender::ChangeWeapon(GameRules::SKIN_OF_FIRST_PURCHASE);
	OnBought(args);
}

REFLECT(OfferWindow, WindowBase)
{
	FIELDS(prodId, count, itemName, question, price);
	METHODS(OnBtnBuy, OnBtnClose);
	HEARS("evt_delivered", OnDelivered);
}
REFLECT(FirstCharge, OfferWindow) { HEARS("penny_charge_success", OnPennySuccess); }
}

namespace NS_SLOTS {
void SlotsNewStoreGiftBtn::OnBtnClick() { LobbyPopGifts::Open(ShopType::GIFT); }

REFLECT(SlotsNewStoreGiftBtn, Component) { METHODS(OnBtnClick); }
REFLECT(SlotsNewStoreGift, OfferWindow) { HEARS("evt_slots_new_store_gift_success", OnBought); }
}
