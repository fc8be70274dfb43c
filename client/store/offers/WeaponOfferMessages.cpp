/*
 * Maps the server's keys to the fields of a cannon offer, such as "price_new" to newPrice; the
 * rewards go through ReadRewards.
 */
#include "WeaponOfferMessages.h"

using namespace std;

namespace Rivu {
void CannonOffers::Info::Read(const Json &in)
{
	READ(in, rebate, endTime);
	ReadMember(in, "level", giftLevelId);
	ReadMember(in, "gun_id", gunId);
	ReadMember(in, "gun_level", gunLevel);
	ReadMember(in, "price_new", newPrice);
	ReadMember(in, "price_old", oldPrice);
	ReadMember(in, "product_id", productId);
	ReadMember(in, "unlock_gun_level", unlockGunLevel);
	rewards = ReadRewards(in.At("rewards"));
}
}
