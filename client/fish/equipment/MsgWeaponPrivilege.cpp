/*
 * Fills the message from JSON: the privilege lists from the top level, the pack from a nested
 * object.
 */
#include "MsgWeaponPrivilege.h"

namespace Rivu {
void MsgWeaponPrivilege::Read(const Json &in)
{
	ReadMember(in, "privilege_unlocked", privilegeUnlocked);
	ReadMember(in, "privilege_not_unlocked", privilegelocked);
	ReadMember(in, "privilege_loop_show", privilegeLoop);

	Json product = in.At("product_info");
	// Without a pack the countdown keeps its 0, which hides the promotion button in
	// WeaponPrivilege.
	if(!product.IsObject())
		return;

	ReadMember(product, "product_items", items);
	ReadMember(product, "discount_display", value);
	ReadMember(product, "countdown_sec", countdown);
	ReadMember(product, "exchange_count", price);
	ReadMember(product, "product_id", prodId);
}
}
