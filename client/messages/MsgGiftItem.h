// Rewards on their way from the server's messages to the views that show them.
#pragma once

#include "client/net/RequestTracker.h"
#include "engine/core/JsonFields.h"
#include "engine/scene/Node.h"

namespace Rivu {
// How an item gets into the wallet. Others know it as a number: the id of its hold, see HeldGains, or one of two marks.
class WalletChange {
public:
	enum Mark {
		// The view that shows the item books it.
		WHEN_SHOWN = -1,
		// The wallet has the item already, or never gets it.
		NONE = -2
	};

	WalletChange(int number) : number(number) {}
	bool IsHeld() const { return number > 0; }
	bool IsBookedWhenShown() const { return number == WHEN_SHOWN; }
	bool IsNone() const { return number == NONE; }
	operator int() const { return number; }

private:
	int number;
};

// An amount of an item, and its change of the wallet. Ids are those of the tables, see Money and ItemId.
struct MsgGiftItem {
	// The wallet shows a booked item after this time at the latest.
	static constexpr float MAX_SHOW_SECONDS = 40;

	MsgGiftItem(int id, int64_t count, WalletChange evtId) : _id(id), _count(count), _evtId(evtId) {}
	// Only for what this player has just been paid, and once for each payment: holds the gain back in the wallet until its show is over.
	static MsgGiftItem Book(int id, int64_t count);
	bool operator==(const MsgGiftItem &) const = default;

	int _id;
	int64_t _count;
	WalletChange _evtId;
	// Key of the message that has brought the item.
	Text _cause = RequestTracker::CurrentMessageName();
};
using Rewards = List<MsgGiftItem>;
Text CauseOf(const Rewards &paid);
// The sum of the coins among these rewards.
int64_t CoinsOf(const Rewards &rewards);
// The wallet does not show these rewards before the show has brought them.
void HoldFor(Ref<Node> show, const Rewards &paid);
// The part of `paid` that waits for this show.
Rewards HeldBy(Ref<Node> show, const Rewards &paid);
// Returns the rewards that were booked since the last call and that no show has taken.
std::vector<Rewards> TakeUnshown();

// Reads [{"name": "user:chip", "count": 1000}] or {"user:chip": 1000}; some messages say "itemId" in place of "name".
Rewards ReadRewards(const Json &from);
// Puts what this player has just been paid into the wallet, and returns it for the show. If nothing shows it, a window does. Leaves out
// amounts below 1. Call it once for each payment: where the message is handled, not where it is read.
Rewards BookRewards(const Rewards &paid);
// Books a single item as BookRewards does.
Rewards BookItem(int id, int64_t count);
// For messages without a class of their own.
inline Rewards ReadAndBookRewards(const Json &from) { return BookRewards(ReadRewards(from)); }

// The item for a name in the content of a purchase, {"chip": 1000, "conch": 60, "item:13101": 2}. 0 for whatever else stands there.
int32_t GetItemIdInClient(const Text &itemName);
// Reads and books the content of a purchase, except for the `credited` items: their change of the wallet is made elsewhere.
Rewards GetRewardDict(const Json &content, std::initializer_list<int> credited = {});

// An amount of an item. Rewards of fish have ids of their own: 1 coins, 2 diamonds, 3 a card.
struct MsgCommonItem : Shared {
	int32_t itemId = 0;
	int64_t itemCount = 0;
	// The coins of the same catch, for a laser that a boss has brought.
	int64_t gain = 0;
	// Id of the wallet's hold, which ends when the item's effect has landed; 0 for none.
	int evtId = 0;

	void Read(const Json &in)
	{
		READ(in, itemId);
		ReadMember(in, "count", itemCount);
	}
};

// The caught items in a list of rewards with names.
List<Obj<MsgCommonItem>> CaughtItems(const Json &from);

// The bonus of one of the player's relics on a reward. A ratio of 0 is not shown.
struct MsgArtifactAddition {
	// Reads the member "artifact_addition"; none without an item.
	static std::optional<MsgArtifactAddition> FromJson(const Json &result);

	int32_t itemId = 0, ratio = 0;
};

// A reward under the server's name.
struct MsgGrowUpRewardItemData {
	Text name;
	int64_t count = 0;
	void Read(const Json &in) { READ(in, name, count); }
	// The `count` of a card is the card's id.
	MsgGiftItem ToItem() const;
};
}
