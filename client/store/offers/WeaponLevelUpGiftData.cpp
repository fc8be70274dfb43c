#include "WeaponLevelUpGiftData.h"

#include "client/core/ServerClock.h"

using namespace std;

namespace Rivu {
const CannonOffers::Info *WeaponLevelUpGiftData::CurrentOffer()
{
	return !info.empty() && info[0].endTime > ServerClock::NowSeconds() ? &info[0] : nullptr;
}

optional<UpgradeGift> WeaponLevelUpGiftData::TakeAnyUnshownGift()
{
	array<bool, GIFT_100000 + 1> &gifts = isWeaponUpGift;
	auto gift = ranges::find(gifts, true);
	if(gift == gifts.end())
		return nullopt;
	*gift = false;
	return UpgradeGift(gift - gifts.begin());
}
}
