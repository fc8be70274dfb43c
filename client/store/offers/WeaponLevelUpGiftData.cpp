#include "WeaponLevelUpGiftData.h"

#include "GiftAction.h"
#include "client/core/EventCenter.h"
#include "client/core/ServerClock.h"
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

	Text KeyOf(const WeaponLevelUpInfo::Info &offer) { return offer.productId + to_string(offer.endTime); }
}

void WeaponLevelUpGiftData::OnOffers(const WeaponLevelUpInfo &msg)
{
	info = msg.infos;
	EventCenter::Trigger("weapon_upgrade_gift_update");
	const bool isAnswer = exchange(isRequested, false) && RequestTracker::IsAnswer();
	if(isAnswer && CurrentOffer())
		ShowOffer();
	else if(isAnswer)
		NS_SLOTS::SlotsStore::AskForDiamonds();
}

const WeaponLevelUpInfo::Info *WeaponLevelUpGiftData::CurrentOffer()
{
	return !info.empty() && info[0].endTime > ServerClock::NowSeconds() ? &info[0] : nullptr;
}

void WeaponLevelUpGiftData::ShowOffer()
{
	const WeaponLevelUpInfo::Info *offer = CurrentOffer();
	if(!offer)
		return;
	seenOffer = KeyOf(*offer);
	Popup::Show("slots_weapon_upgrade_gift", "weaponUpgradeGiftPanel" + to_string(offer->giftLevelId));
}

void WeaponLevelUpGiftData::OpenNewOffer()
{
	if(HasNewOffer())
		NS_SLOTS::GiftAction::OpenByItself(&WeaponLevelUpGiftData::ShowOffer, CurrentOffer()->newPrice);
}

bool WeaponLevelUpGiftData::HasNewOffer()
{
	const WeaponLevelUpInfo::Info *offer = CurrentOffer();
	return offer && KeyOf(*offer) != seenOffer && Me::conch >= offer->newPrice;
}

void WeaponLevelUpGiftData::RequestOffer()
{
	if(CurrentOffer())
		ShowOffer();
	else {
		isRequested = true;
		NetSender::RequestWeaponLevelUpGift();
	}
}

optional<UpgradeGift> WeaponLevelUpGiftData::TakeAnyUnlockedGift()
{
	array<bool, GIFT_100000 + 1> &gifts = isWeaponUpGift;
	auto gift = ranges::find(gifts, true);
	if(gift == gifts.end())
		return nullopt;
	*gift = false;
	return UpgradeGift(gift - gifts.begin());
}

HANDLE("game_gift_level_up_get_info", const MsgWeaponLevelUpInfo &msg) { WeaponLevelUpGiftData::OnOffers(msg); }

HANDLE("table_call2_gift_level_up_get_info", const MsgWeaponLevelUpInfo &msg) { WeaponLevelUpGiftData::OnOffers(msg); }
}
