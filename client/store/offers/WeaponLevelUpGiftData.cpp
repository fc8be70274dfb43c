/*
 * Holds the cannon offers and the flags of bought gifts whose content is still to be shown.
 */
#include "WeaponLevelUpGiftData.h"

#include "client/core/ServerClock.h"

using namespace std;

namespace Rivu {
const CannonOffers::Info *WeaponLevelUpGiftData::CurrentOffer()
{
	// The pointer leads into info, so it must not be kept across Apply. At endTime itself the
	// offer has already expired.
	return !info.empty() && info[0].endTime > ServerClock::NowSeconds() ? &info[0] : nullptr;
}

int WeaponLevelUpGiftData::MultipleOf(UpgradeGift gift)
{
	switch(gift) {
		case GIFT_3000: return 3000;
		case GIFT_10000: return 10000;
		case GIFT_50000: return 50000;
		case GIFT_100000: return 100000;
		default: return 0;
	}
}

optional<UpgradeGift> WeaponLevelUpGiftData::GiftWith(int multiple)
{
	for(UpgradeGift gift : {GIFT_3000, GIFT_10000, GIFT_50000, GIFT_100000}) {
		if(MultipleOf(gift) == multiple)
			return gift;
	}
	return nullopt;
}

optional<UpgradeGift> WeaponLevelUpGiftData::TakeAnyUnshownGift()
{
	// Gifts count from 1, so slot 0 belongs to none, and the index is the gift: 2 is GIFT_10000.
	array<bool, GIFT_100000 + 1> &gifts = isWeaponUpGift;
	auto gift = ranges::find(gifts, true);
	if(gift == gifts.end())
		return nullopt;
	*gift = false;
	return UpgradeGift(gift - gifts.begin());
}
}
