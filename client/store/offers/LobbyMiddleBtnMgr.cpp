/*
 * Switches between bigBuyBtn for the store alone and smallBuyBtn for times with an offer. The
 * state is drawn at the start from what is known by then, and again after each of three events.
 */
#include "LobbyMiddleBtnMgr.h"

#include "GiftAction.h"
#include "LobbyPopGifts.h"
#include "client/View.h"
#include "client/slots/messages/SlotsMsgFactory.h"
#include "client/store/Store.h"

namespace NS_SLOTS {
void LobbyMiddleBtnMgr::OnStart()
{
	text_big->text = Config::Str("string_goumai");
	text_left->text = Config::Str("string_goumai");
	RefreshBtnState();
	SlotsMsgFactory::RequestDealInfo();
}

// Starts with the pack named on the button, even if it belongs to the slots hall.
void LobbyMiddleBtnMgr::OnBtnRight()
{
	// The queue holds the slots pack only where it is due, so it is named here to come first
	// elsewhere, too. If it is queued twice, PopStoreWindow drops the second entry once the first
	// has opened.
	if(!GiftActionFirstCharge().Enable() && GiftActionSlotsNewStoreGift().Enable())
		LobbyPopGifts::OpenOffer(ShopType::CHIP, LobbyPopGifts::SLOTS_PACK);
	else
		LobbyPopGifts::OpenOffer(ShopType::CHIP);
}

void LobbyMiddleBtnMgr::RefreshBtnState()
{
	const bool hasGift = GiftActionSlotsNewStoreGift().Enable();
	// Without the slots hall's deals even an available pack does not count, and bigBuyBtn stays.
	const bool hasOffer = GiftActionDeal::IsOfSlots() && (hasGift || GiftActionDeal().Enable());
	smallBuyBtn->SetActive(hasOffer);
	bigBuyBtn->SetActive(!hasOffer);
	text_right->text = Config::Str(hasGift ? "string_shouchong" : "string_chaozhi");
	tagGift->SetActive(Rivu::Store::HasFreeCoins());
}

void LobbyMiddleBtnMgr::OpenStore() { LobbyPopGifts::OpenStore(ShopType::CHIP); }

REFLECT(LobbyMiddleBtnMgr, Component)
{
	FIELDS(smallBuyBtn, bigBuyBtn, tagGift, text_big, text_left, text_right);
	METHODS(OnBtnBuy, OnBtnLeft, OnBtnRight);
	ON_EVENT("get_gift_store", RefreshBtnState);
	ON_EVENT("evt_store_gold_gift_get", RefreshBtnState);
	ON_EVENT("dole_update", RefreshBtnState);
}
}
