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

void MsgWeaponPrivilege::Read(const Json &in)
{
	ReadMember(in, "privilege_unlocked", privilegeUnlocked);
	ReadMember(in, "privilege_not_unlocked", privilegelocked);
	ReadMember(in, "privilege_loop_show", privilegeLoop);

	Json product = in.At("product_info");
	if(!product.IsObject())
		return;

	ReadMember(product, "product_items", items);
	ReadMember(product, "discount_display", value);
	ReadMember(product, "countdown_sec", countdown);
	ReadMember(product, "exchange_count", price);
	ReadMember(product, "product_id", prodId);
}
}
