#include "MsgCommonItem.h"

#include "client/core/ItemId.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
SharedList<Obj<MsgCommonItem>> ToCaughtItems(const Rewards &rewards)
{
	SharedList<Obj<MsgCommonItem>> items;
	for(const MsgGiftItem &reward : rewards) {
		Obj<MsgCommonItem> item = New<MsgCommonItem>();
		item->itemId = ItemId::ToCatch(reward._id);
		item->itemCount = reward._count;
		item->evtId = reward._evtId.HoldId();
		items.Add(item);
	}
	return items;
}

REFLECT(MsgCommonItem, Shared) { FIELDS(itemId, itemCount, gain, evtId); }
}
