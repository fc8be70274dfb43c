/*
 * Keeps items under their table ids and translates to the numbers of a catch only at the borders,
 * when a message is read or a script uses `itemId`.
 */
#include "MsgCommonItem.h"

#include "client/core/ItemId.h"
#include "engine/reflect/Reflect.h"

namespace Rivu {
void MsgCommonItem::Read(const Json &in)
{
	READ(in, itemId);
	// Messages use the numbers of a catch, whatever `isCaught` says.
	itemId = ItemId::FromCatch(itemId);
	ReadMember(in, "count", itemCount);
}

int MsgCommonItem::ItemIdOfScripts() const { return isCaught ? ItemId::ToCatch(itemId) : itemId; }
void MsgCommonItem::SetItemIdOfScripts(int id) { itemId = isCaught ? ItemId::FromCatch(id) : id; }

SharedList<Obj<MsgCommonItem>> ToCaughtItems(const Rewards &rewards)
{
	SharedList<Obj<MsgCommonItem>> items;
	for(const MsgGiftItem &reward : rewards) {
		Obj<MsgCommonItem> item = New<MsgCommonItem>();
		item->itemId = reward._id;
		item->itemCount = reward._count;
		// The marks WHEN_SHOWN and NONE both become 0 here, so they can't be told apart
		// afterwards.
		item->evtId = reward._evtId.HoldId();
		items.Add(item);
	}
	return items;
}

REFLECT(MsgCommonItem, Shared)
{
	// The translation depends on `isCaught` at the moment of access, so set that before a script
	// reads or writes the id.
	PROPERTY(itemId, ItemIdOfScripts, SetItemIdOfScripts);
	FIELDS(itemCount, gain, evtId);
}
}
