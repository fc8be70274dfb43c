#pragma once

#include "MsgGiftItem.h"

namespace Rivu {
// An amount of an item, mostly out of a catch.
struct MsgCommonItem : Shared {
	int itemId = 0;
	// Scripts know the money of a catch by other numbers.
	bool isCaught = true;
	int64_t itemCount = 0;
	// The coins of the same catch, for a laser that a boss has brought.
	int64_t gain = 0;
	// Id of the wallet's hold, which ends when the item's effect has landed; 0 for none.
	int evtId = 0;

	void Read(const Json &in);
	int ItemIdOfScripts() const;
	void SetItemIdOfScripts(int id);
};

// The rewards as items that fish drop. Each keeps its hold.
SharedList<Obj<MsgCommonItem>> ToCaughtItems(const Rewards &rewards);
}
