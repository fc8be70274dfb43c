/*
 * Turns the name of an offer into an object that tells whether the offer is available and opens
 * its window. OpenByItself puts limits around such an opening when no tap asked for it.
 */
#include "GiftAction.h"

#include "DoleData.h"
#include "client/assets/Asset.h"
#include "client/player/Me.h"
#include "client/player/PlayerSetting.h"
#include "client/store/SlotsStore.h"
#include "client/store/Store.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	template <class Offer> Obj<GiftAction> NewOffer() { return New<Offer>(); }
}

bool GiftAction::ShowWindow(const Config::SlotsConfig_Gift *) const
{
	// The template is looked up first, so an offer without one counts as not opened and the caller
	// can go on to the next.
	return Asset::FindTemplate(bundleName, templateName) && Popup::Show(bundleName, templateName);
}

Obj<GiftAction> GiftAction::GetGiftModel(const Text &name)
{
	static const map<Text, Obj<GiftAction> (*)()> MAKERS{
		{"firstCharge", &NewOffer<GiftActionFirstCharge>},
		{"slotsNewStoreGift", &NewOffer<GiftActionSlotsNewStoreGift>},
		{"deal", &NewOffer<GiftActionDeal>},
		{"shop", &NewOffer<GiftActionShop>},
	};
	const auto offer = MAKERS.find(name);
	return offer == MAKERS.end() ? nullptr : offer->second();
}

bool GiftAction::OpenByItself(const function<void()> &open, int price)
{
	const PlayerSetting offered{"offer/"};
	if(Me::conch() < price || offered.IsFromToday())
		return false;
	// `open` returns nothing, so success is read from the number of windows: a rise from 1 to 2
	// means that one opened. Only then is the day used up, and a failed attempt can be repeated.
	const int windowsBefore = Popup::GetListViewCount();
	open();
	const bool isOpen = Popup::GetListViewCount() > windowsBefore;
	if(isOpen)
		offered.SetToday();
	return isOpen;
}

bool GiftActionFirstCharge::Enable() const { return Rivu::Store::OffersFirstPack(); }

bool GiftActionSlotsNewStoreGift::Enable() const { return Rivu::Store::OffersSlotsPack(); }

GiftActionDeal::GiftActionDeal() : GiftAction("ui_dole", "dole_main")
{
	// The choice is made once, on creation, so an object made before UseSlotsDeal keeps the old
	// window.
	if(IsOfSlots()) {
		bundleName = "slots_hall_store";
		templateName = "SlotsDeal";
	}
}

bool GiftActionDeal::Enable() const { return Rivu::DoleData::IsRunning(); }

bool GiftActionShop::ShowWindow(const Config::SlotsConfig_Gift *giftConfig) const
{
	constexpr bool OFFERS_FIRST_PACK = false;
	SlotsStore::ShowWindow(giftConfig ? giftConfig->extraInfo : "gift", OFFERS_FIRST_PACK);
	return true;
}
}
