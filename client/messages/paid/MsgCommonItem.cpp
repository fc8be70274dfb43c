#include "MsgCommonItem.h"

#include "client/core/ItemId.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
namespace {
	// Fish drop coins and diamonds under ids of their own.
	int32_t IdAsCaught(int32_t id)
	{
		if(id == CurrencyId::COINS)
			return ItemId::COIN;
		return id == CurrencyId::DIAMONDS ? ItemId::DIAMOND : id;
	}
}

List<Obj<MsgCommonItem>> ToCaughtItems(const Rewards &rewards)
{
	List<Obj<MsgCommonItem>> items;
	for(const MsgGiftItem &reward : rewards) {
		Obj<MsgCommonItem> item = New<MsgCommonItem>();
		item->itemId = IdAsCaught(reward._id);
		item->itemCount = reward._count;
		item->evtId = reward._evtId.HoldId();
		items.Add(item);
	}
	return items;
}

REFLECT(MsgCommonItem, Shared) { FIELDS(itemId, itemCount, gain, evtId); }
}
