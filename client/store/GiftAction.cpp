/*
 * Decides which offers a player can take and opens their windows. GetGiftModel turns a name into
 * an offer, whose Enable and ShowWindow the caller then uses; OpenByItself limits unasked windows
 * to one a day per player.
 */
#include "GiftAction.h"

#include "Asset.h"
#include "Me.h"
#include "NetSender.h"
#include "Popup.h"
#include "Purchases.h"
#include "ServerClock.h"
#include "Settings.h"
#include "StoreWindow.h"

namespace NS_SLOTS {
bool GiftAction::ShowWindow(const Config::SlotsConfig_Gift *) const { return Asset::Find(bundle, view) && Popup::Show(bundle, view); }

Obj<GiftAction> GiftAction::GetGiftModel(const Text &name)
{
	if(name == "firstCharge")
		return New<GiftActionFirstCharge>();
	if(name == "slotsNewStoreGift")
		return New<GiftActionSlotsNewStoreGift>();
	if(name == "deal")
		return New<GiftActionDeal>();
	if(name == "shop")
		return New<GiftActionShop>();
	return nullptr;
}

bool GiftAction::OpenByItself(const std::function<void()> &open, int price)
{
	const Text key = "offer/" + std::to_string(Me::userId);
	const Text today = std::to_string(ServerClock::Today());
	// The key holds the user's id, so players sharing a device don't use up each other's day.
	if(Me::conch < price || Settings::GetText(key) == today)
		return false;
	// The callback returns nothing, so a window is noticed by the growing count of views. The day
	// is stored only then, and a failed try can be repeated the same day.
	const int windowsBefore = Popup::GetListViewCount();
	open();
	const bool isOpen = Popup::GetListViewCount() > windowsBefore;
	if(isOpen)
		Settings::SetText(key, today);
	return isOpen;
}

bool GiftActionFirstCharge::Enable() const { return !Rivu::Store::isPenny; }
bool GiftActionSlotsNewStoreGift::Enable() const { return Rivu::Store::isSlotsNewStoreGift == 1; }

// The tag is read once, at construction, so an object made earlier keeps its window when the tag
// changes.
GiftActionDeal::GiftActionDeal()
	: GiftAction(NetSender::store_deal_tag ? "slots_hall_store" : "ui_dole", NetSender::store_deal_tag ? "SlotsDeal" : "dole_main")
{}
bool GiftActionDeal::Enable() const { return ServerClock::GetTimeStamp() < dealEnd; }

bool GiftActionShop::ShowWindow(const Config::SlotsConfig_Gift *giftConfig) const
{
	SlotsStore::ShowShelf(giftConfig ? giftConfig->extraInfo : "gift");
	return true;
}
}
