// The two packs for newcomers: one for the first purchase in either game, one in the slots hall. Each is sold once.
#include "LobbyPopGifts.h"
#include "OfferWindow.h"
#include "client/View.h"

namespace Rivu {
// Items, and a cannon that is equipped at once.
class FirstCharge : public OfferWindow {};

REFLECT(FirstCharge, OfferWindow) { ON_EVENT("penny_charge_success", OnBought); }
}

namespace NS_SLOTS {
class SlotsNewStoreGift : public OfferWindow {};

// The pack's button in the slots hall; the bar around it hides it when the pack is sold.
class SlotsNewStoreGiftBtn : public Component {
public:
	// Opens this very pack, even when the store has free gifts.
	void OnBtnClick() { LobbyPopGifts::OpenOffer(ShopType::GIFT); }
};

REFLECT(SlotsNewStoreGift, OfferWindow) { ON_EVENT("evt_slots_new_store_gift_success", OnBought); }
REFLECT(SlotsNewStoreGiftBtn, Component) { METHODS(OnBtnClick); }
}
