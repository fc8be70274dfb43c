// Rewards on their way from the server's messages to the views that show them.
#pragma once

#include "client/net/RequestTracker.h"
#include "engine/core/JsonFields.h"
#include "engine/scene/Node.h"

namespace Rivu {
// How an item gets into the wallet: its hold, see Wallet, or one of two marks.
class WalletChange {
public:
	enum Mark {
		// The view that shows the item books it.
		WHEN_SHOWN = -1,
		// The wallet has the item already, or never gets it.
		NONE = -2
	};

	WalletChange(Mark mark) : number(mark) {}
	explicit WalletChange(int holdId) : number(holdId) {}
	bool IsHeld() const { return number > 0; }
	bool IsBookedWhenShown() const { return number == WHEN_SHOWN; }
	bool IsNone() const { return number == NONE; }
	// The id of the hold; 0 without one.
	int HoldId() const { return std::max(number, 0); }
	bool operator==(const WalletChange &) const = default;

private:
	int number;
};

// An amount of an item, and its change of the wallet. Ids are those of the tables, see CurrencyId and ItemId.
struct MsgGiftItem {
	MsgGiftItem(int id, int64_t count, WalletChange hold) : _id(id), _count(count), _evtId(hold) {}
	bool operator==(const MsgGiftItem &) const = default;

	int _id;
	int64_t _count;
	WalletChange _evtId;
	// Key of the message that has brought the item.
	Text _cause = RequestTracker::CurrentMessageName();
};
using Rewards = SharedList<MsgGiftItem>;
Text CauseOf(const Rewards &paid);
// The sum of the coins among these rewards.
int64_t CoinsOf(const Rewards &rewards);

// Reads [{"name": "user:chip", "count": 1000}] or {"user:chip": 1000}; some messages say "itemId" in place of "name".
Rewards ReadRewards(const Json &from);

// The item for a name in the content of a purchase, {"chip": 1000, "conch": 60, "item:13101": 2}. 0 for whatever else stands there.
int GetItemIdInClient(const Text &itemName);

// A reward under the server's name.
struct MsgGrowUpRewardItemData {
	Text name;
	int64_t count = 0;
	void Read(const Json &in) { READ(in, name, count); }
	// The `count` of a card is the card's id.
	MsgGiftItem ToItem() const;
};
}
