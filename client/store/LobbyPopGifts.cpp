#include "LobbyPopGifts.h"

#include "GiftAction.h"
#include "Listen.h"
#include "Me.h"
#include "NetSender.h"
#include "Purchases.h"
#include "ServerClock.h"
#include "Settings.h"
#include "StoreWindow.h"
#include "Where.h"

namespace NS_SLOTS {
namespace {
	constexpr const char *FIRST_PACK = "charge", *SLOTS_PACK = "slots_new_store_gift", *DEAL = "store_deal";
	// The store's page of packs, at the one with crystals.
	constexpr const char *CRYSTALS = "gift_scroll";

	// Which of the windows are offers, and their names in the table of moments.
	const std::map<Text, const char *> OFFERS = {{FIRST_PACK, "firstCharge"}, {SLOTS_PACK, "slotsNewStoreGift"}, {DEAL, "deal"}};

	const char *PageOf(ShopType type)
	{
		switch(type) {
			case ShopType::CHIP: return "chip";
			case ShopType::DIAMOND: return "diamond";
			case ShopType::CONCH: return "conch";
			case ShopType::GIFT: return "gift";
			case ShopType::GIFTSCROLL: break;
		}
		return CRYSTALS;
	}

	Text DeclinedKey(const Text &view) { return "declined/" + view + "/" + std::to_string(Me::userId); }
	Text Today() { return std::to_string(ServerClock::Today()); }

	bool WasDeclinedToday(const Text &offer)
	{
		return Settings::GetText(DeclinedKey(GiftAction::GetGiftModel(OFFERS.at(offer))->view)) == Today();
	}
}

void LobbyPopGifts::Decline(const Text &view)
{
	Settings::SetText(DeclinedKey(view), Today());
	PopStoreWindow();
}

void LobbyPopGifts::OpenStore(ShopType type)
{
	InitPopsStore(type);
	// A red dot on the store stands for a free gift, so no offer comes first.
	const bool hasGift = Rivu::Store::HasGift();
	std::erase_if(pops, [hasGift](const Text &pop) { return OFFERS.contains(pop) && (hasGift || WasDeclinedToday(pop)); });
	// Opens the store first and the offer above it, so that nothing new appears under the finger when the offer closes.
	std::ranges::rotate(pops, pops.end() - 1);
	PopStoreWindow();
	PopStoreWindow();
}

void LobbyPopGifts::InitPopsStore(ShopType type)
{
	const bool isNewProgram = NetSender::store_deal_tag;
	ClearPops();
	if(GiftActionFirstCharge().Enable() && (isNewProgram ? Where::IsInLobby() : !Me::isInSlotsHall))
		pops.push_back(FIRST_PACK);
	if(GiftActionSlotsNewStoreGift().Enable() && (isNewProgram ? Where::IsInSlotsHall() : Me::isInSlotsHall))
		pops.push_back(SLOTS_PACK);
	if(isNewProgram && GiftActionDeal().Enable())
		pops.push_back(DEAL);
	pops.push_back(PageOf(type));
}

// Skips offers that cannot open, and shows one offer at most.
void LobbyPopGifts::PopStoreWindow()
{
	while(!pops.empty()) {
		Text next = pops.front();
		pops.pop_front();
		if(next == CRYSTALS)
			return SlotsStore::ShowCrystals();
		if(!OFFERS.contains(next))
			return SlotsStore::ShowShelfByName(next);
		if(GiftAction::GetGiftModel(OFFERS.at(next))->ShowWindow(nullptr)) {
			std::erase_if(pops, [](const Text &pop) { return OFFERS.contains(pop); });
			return;
		}
	}
}

// Entering a scene drops the rest.
LISTEN("evt_enter_scene", Args) { LobbyPopGifts::ClearPops(); }
}
