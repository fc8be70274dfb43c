#include "LobbyPopGifts.h"

#include "GiftAction.h"
#include "client/core/Listen.h"
#include "client/player/PlayerSetting.h"
#include "client/player/Where.h"
#include "client/store/SlotsStore.h"
#include "client/store/Store.h"

using namespace std;

namespace NS_SLOTS {
namespace {
	Obj<GiftAction> ActionOf(LobbyPopGifts::Offer offer)
	{
		switch(offer) {
			case LobbyPopGifts::FIRST_PACK: return New<GiftActionFirstCharge>();
			case LobbyPopGifts::SLOTS_PACK: return New<GiftActionSlotsNewStoreGift>();
			case LobbyPopGifts::DEAL: break;
		}
		return New<GiftActionDeal>();
	}

	void OpenPage(ShopType type)
	{
		switch(type) {
			case ShopType::CHIP: return SlotsStore::ShowShelf(StoreType::Coin);
			case ShopType::DIAMOND: return SlotsStore::ShowShelf(StoreType::Diamond);
			case ShopType::CONCH: return SlotsStore::ShowShelf(StoreType::Voucher);
			case ShopType::GIFT: return SlotsStore::ShowShelf(StoreType::Pack);
			case ShopType::GIFTSCROLL: return SlotsStore::ShowCrystals();
		}
	}

	// The player has closed this offer.
	PlayerSetting DeclinedSetting(const Text &templateName) { return {"declined/" + templateName + "/"}; }

	// Each game offers a pack of its own. Where the slots hall's deals are sold, they are the only offer during play, and a pack comes
	// in the hall of its game alone.
	bool IsFishPackDue() { return GiftActionDeal::IsOfSlots() ? Where::IsInLobby() : !Where::IsInSlotsGame(); }
	bool IsSlotsPackDue() { return GiftActionDeal::IsOfSlots() ? Where::IsInSlotsHall() : Where::IsInSlotsGame(); }
}

void LobbyPopGifts::OpenStore(ShopType type)
{
	QueueOffers();
	erase_if(pops, [](const Window &offer) { return DeclinedSetting(ActionOf(get<Offer>(offer))->templateName).IsFromToday(); });
	// A red dot on the store stands for a free gift, so no offer comes first.
	if(Rivu::Store::HasGift())
		ClearPops();
	// The store opens first and the offer above it, so that nothing new appears under the finger when the offer closes.
	OpenPage(type);
	PopStoreWindow();
}

void LobbyPopGifts::OpenOffer(ShopType type, optional<Offer> first)
{
	InitPopsStore(type);
	if(first)
		pops.push_front(*first);
	PopStoreWindow();
}

void LobbyPopGifts::InitPopsStore(ShopType type)
{
	QueueOffers();
	pops.push_back(type);
}

void LobbyPopGifts::QueueOffers()
{
	ClearPops();
	if(GiftActionFirstCharge().Enable() && IsFishPackDue())
		pops.push_back(FIRST_PACK);
	if(GiftActionSlotsNewStoreGift().Enable() && IsSlotsPackDue())
		pops.push_back(SLOTS_PACK);
	if(GiftActionDeal::IsOfSlots() && GiftActionDeal().Enable())
		pops.push_back(DEAL);
}

// Opens the next window. Offers that cannot open are skipped; after one offer no other follows.
void LobbyPopGifts::PopStoreWindow()
{
	while(!pops.empty()) {
		const Window next = pops.front();
		pops.pop_front();
		if(const ShopType *page = get_if<ShopType>(&next))
			return OpenPage(*page);
		if(ActionOf(get<Offer>(next))->ShowWindow(nullptr)) {
			erase_if(pops, [](const Window &window) { return holds_alternative<Offer>(window); });
			return;
		}
	}
}

void LobbyPopGifts::Decline(const Text &templateName)
{
	DeclinedSetting(templateName).SetToday();
	PopStoreWindow();
}

// Offers that still wait are dropped when the player enters a scene.
LISTEN("evt_enter_scene") { LobbyPopGifts::ClearPops(); }
}
