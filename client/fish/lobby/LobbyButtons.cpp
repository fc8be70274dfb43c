/*
 * Passes taps on lobby buttons to a room, the shop, a message or a server request. Most of the
 * handlers keep no state of their own. LobbyMiddleBtnMgr does more: from the gifts and deals that
 * are enabled it chooses between one big store button and a small one with an offer, and it
 * chooses again whenever one of its events arrives.
 */
#include "LobbyButtons.h"

#include "Achievement.h"
#include "ActivityName.h"
#include "ActivityUtils.h"
#include "CommonSender.h"
#include "GiftAction.h"
#include "LobbyMenu.h"
#include "LobbyPopGifts.h"
#include "LobbySender.h"
#include "Logic.h"
#include "Me.h"
#include "MessageBox.h"
#include "MessageTip.h"
#include "Popup.h"
#include "Settings.h"
#include "SlotsMsgFactory.h"
#include "Store.h"
#include "View.h"

namespace Rivu {
void RoomButton::OnClick() { Logic::EnterRoom(roomId); }

void BtnHelp::OnBtnHelp() { ShowHelp(); }

void BtnCharge::OnBtnCharge() { LobbyPopGifts::OpenStore(ShopType::GIFT); }

// Without a contact there is nothing to show, so the button is hidden. The setting is read again
// at the tap.
void BtnAssistant::OnStart() { node->SetActive(!Settings::GetText(Me::CONTACT_SETTING).empty()); }
void BtnAssistant::OnBtnAssistant() { MessageBox::ShowText(Settings::GetText(Me::CONTACT_SETTING)); }

void BtnLuckyStrike::OnBtnLuckyStrike() { ActivityUtils::PopActivity(ActivityName::LUCKY_STRIKE); }

void AchievementBtn::OnBtnAchievement()
{
	Achievement::Open();
	MessageTip::ShowWhenSlow("game_get_achievement_info");
}

void BenefitLobby::OnBtnGetBenefit() { NetSender::RequestSubsidyLobby(); }

REFLECT(RoomButton, Component)
{
	FIELDS(roomId);
	METHODS(OnClick);
}

REFLECT(BtnHelp, Component) { METHODS(OnBtnHelp); }
REFLECT(BtnAssistant, Component) { METHODS(OnBtnAssistant); }
REFLECT(BtnLuckyStrike, Component) { METHODS(OnBtnLuckyStrike); }

REFLECT(BtnCharge, Component)
{
	METHODS(OnBtnCharge);
	ON_EVENT("penny_charge_success", OnBought);
}

REFLECT(AchievementBtn, Component) { METHODS(OnBtnAchievement); }
REFLECT(BenefitLobby, Component) { METHODS(OnBtnGetBenefit); }
}

namespace NS_SLOTS {
void LobbyMiddleBtnMgr::OnStart()
{
	text_big->text = Config::Str("string_goumai");
	text_left->text = Config::Str("string_goumai");
	// Draws from what is known now, before the deal info is requested. Later changes come in
	// through OnChange.
	RefreshBtnState();
	SlotsMsgFactory::RequestDealInfo();
}

// Starts with the pack named on the button, even if it belongs to the slots hall.
void LobbyMiddleBtnMgr::OnBtnRight()
{
	// The slots pack is named only if the first charge gift is off and the slots gift is on. In
	// all other cases OpenOffer gets no pack to start with.
	if(!GiftActionFirstCharge().Enable() && GiftActionSlotsNewStoreGift().Enable())
		LobbyPopGifts::OpenOffer(ShopType::CHIP, LobbyPopGifts::SLOTS_PACK);
	else
		LobbyPopGifts::OpenOffer(ShopType::CHIP);
}

void LobbyMiddleBtnMgr::RefreshBtnState()
{
	const bool hasGift = GiftActionSlotsNewStoreGift().Enable();
	// The tag stands over both kinds of offer: while it is unset, the big button shows even if a
	// gift or a deal is enabled.
	const bool hasOffer = NetSender::store_deal_tag && (hasGift || GiftActionDeal().Enable());
	// Exactly one of the two is active, as both follow the same flag.
	smallBuyBtn->SetActive(hasOffer);
	bigBuyBtn->SetActive(!hasOffer);
	// The gift goes before the deal when both are enabled.
	text_right->text = Config::Str(hasGift ? "string_shouchong" : "string_chaozhi");
	tagGift->SetActive(Rivu::Store::HasFreeCoins());
}

// The big button and the left half of the small one both end here.
void LobbyMiddleBtnMgr::OpenStore() { LobbyPopGifts::OpenStore(ShopType::CHIP); }

REFLECT(LobbyMiddleBtnMgr, Component)
{
	FIELDS(smallBuyBtn, bigBuyBtn, tagGift, text_big, text_left, text_right);
	METHODS(OnBtnBuy, OnBtnLeft, OnBtnRight);
	// RefreshBtnState works everything out anew, so these events may come in any order and
	// repeatedly.
	ON_EVENT("get_gift_store", OnChange);
	ON_EVENT("evt_store_gold_gift_get", OnChange);
	ON_EVENT("dole_update", OnChange);
}
}
