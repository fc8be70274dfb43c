/*
 * Brings the cannon offer to the player. An offer message updates the data, then tells the
 * listeners, and opens a window only if a tap asked for it; ShowIfNew opens an offer that is
 * affordable and unseen. Show records the offer as seen in both cases, so one opened by a tap
 * doesn't open by itself later.
 */
#include "WeaponLevelUpOffer.h"

#include "GiftAction.h"
#include "WeaponLevelUpGiftData.h"
#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/net/RequestTracker.h"
#include "client/player/Me.h"
#include "client/store/SlotsStore.h"
#include "client/store/StoreSender.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	// A tap asks for the next offer.
	PerPlayer<bool> isRequested = false;
	// The last offer that the player has seen.
	PerPlayer<Text> seenOffer;

	// With the end time in the key, the same product counts as new when it is offered again for
	// another period.
	Text KeyOf(const CannonOffers::Info &offer) { return offer.productId + to_string(int64_t(offer.endTime)); }

	void OnOffers(const CannonOffers &msg)
	{
		WeaponLevelUpGiftData::Apply(msg);
		EventCenter::Trigger("weapon_upgrade_gift_update");
		// The exchange comes first, so any offer message clears the request, even one that is not
		// an answer.
		if(!exchange(isRequested, false) || !RequestTracker::IsAnswer())
			return;
		if(WeaponLevelUpGiftData::CurrentOffer())
			WeaponLevelUpOffer::Show();
		else
			NS_SLOTS::SlotsStore::AskForDiamonds();
	}
}

void WeaponLevelUpOffer::Show()
{
	const CannonOffers::Info *offer = WeaponLevelUpGiftData::CurrentOffer();
	if(!offer)
		return;
	seenOffer = KeyOf(*offer);
	Popup::Show("slots_weapon_upgrade_gift", "weaponUpgradeGiftPanel" + to_string(offer->giftLevelId));
}

void WeaponLevelUpOffer::ShowIfNew()
{
	if(IsNew())
		NS_SLOTS::GiftAction::OpenByItself(&WeaponLevelUpOffer::Show, WeaponLevelUpGiftData::CurrentOffer()->newPrice);
}

bool WeaponLevelUpOffer::IsNew()
{
	const CannonOffers::Info *offer = WeaponLevelUpGiftData::CurrentOffer();
	return offer && KeyOf(*offer) != seenOffer && Me::conch() >= offer->newPrice;
}

void WeaponLevelUpOffer::ShowOrRequest()
{
	if(WeaponLevelUpGiftData::CurrentOffer())
		return Show();
	// Set before sending, as OnOffers reads it when the answer comes.
	isRequested = true;
	NetSender::RequestWeaponLevelUpGift();
}

HANDLE("game_gift_level_up_get_info", const MsgWeaponLevelUpInfo &msg) { OnOffers(msg); }

HANDLE("table_call2_gift_level_up_get_info", const MsgWeaponLevelUpInfo &msg) { OnOffers(msg); }
}
