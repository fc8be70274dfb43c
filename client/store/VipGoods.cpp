/*
 * Looks an item up in a small table of minimum VIP levels and returns the text key that explains a
 * refusal.
 */
#include "VipGoods.h"

#include "client/core/ItemId.h"
#include "client/player/Me.h"

using namespace std;

namespace Rivu {
const char *VipGoods::WhyNotSold(int itemId)
{
	struct Goods {
		int itemId, minVipLevel;
		const char *reason;
	};
	constexpr Goods GOODS[] = {
		{.itemId = ItemId::NBOMB, .minVipLevel = 2, .reason = "string_xuyaoVIP2cainenggoumaihedanjinengo"},
		{.itemId = ItemId::FURY, .minVipLevel = 3, .reason = "string_xuyaoVIP3cainenggoumaikuangbaojinengo"},
		{.itemId = ItemId::UNION_HORN, .minVipLevel = 4, .reason = "string_xuyaoVIP4cainenggoumaigonghuihaojiaoo"},
		{.itemId = ItemId::SUPER_NBOMB, .minVipLevel = 5, .reason = "string_xuyaoVIP5cainenggoumaichaojihedanjinengo"},
	};
	auto goods = ranges::find(GOODS, itemId, &Goods::itemId);
	// An item without a row is open to all levels, and the minimum itself suffices: FURY is
	// refused at level 2 and allowed at level 3.
	return goods != end(GOODS) && Me::vip().level < goods->minVipLevel ? goods->reason : nullptr;
}
}
