// What the server gives, as messages carry it to those who show it.
#pragma once

#include "Json.h"
#include "Node.h"
#include "RequestTracker.h"

namespace Rivu {
// Ids are those of the tables: Money, ItemId.
struct MsgGiftItem {
	// The pending change of the wallet: one that the display makes when it shows the item, or none at all.
	enum { NOT_YET = -1, NEVER = -2 };

	// Only for what this player has just been paid: it stands in his wallet once its display is over, or after 40 s.
	MsgGiftItem(int id, int64_t count);
	// For what is only listed (NOT_YET), or was paid by other means (NEVER).
	MsgGiftItem(int id, int64_t count, int evtId) : _id(id), _count(count), _evtId(evtId) {}
	bool operator==(const MsgGiftItem &) const = default;

	int _id;
	int64_t _count;
	int _evtId;
	// The message that has told of it.
	Text _cause = RequestTracker::hearing;
};
using Rewards = List<MsgGiftItem>;
Text CauseOf(const Rewards &paid);
// What was just paid waits for the show that brings it.
void HoldFor(Ref<Node> show, const Rewards &paid);

// [{"name": "user:chip", "count": 1000}] or {"user:chip": 1000}; some messages say "itemId" in place of "name". What comes to
// nothing is none.
Rewards PaidRewards(const Json &from);
Rewards ListedRewards(const Json &from, int evtId = MsgGiftItem::NOT_YET);

// What a purchase has brought, {"chip": 1000, "conch": 60, "item:13101": 2}: names are shorter there, and none of them is
// a number alone; 0 for what nobody knows.
int32_t GetItemIdInClient(const Text &itemName);
// As rewards that were just paid, but for those whose change of the wallet is made otherwise.
Rewards GetRewardDict(const Json &content, std::initializer_list<int> credited = {});

// An amount of something. What a fish gave is told by numbers of its own: 1 coins, 2 diamonds, 3 a card.
struct MsgCommonItem : Shared {
	int32_t itemId = 0;
	int64_t itemCount = 0;
	// Coins that came with it.
	int64_t gain = 0;
	// The change of the shown wallet that waits for the effect which brings it; 0 for none.
	int evtId = 0;
	void Read(const Json &in) { READ(in, itemId); ReadMember(in, "count", itemCount); }
};

// The same out of rewards with names.
List<Obj<MsgCommonItem>> CaughtItems(const Json &from);

// What a relic of the player has added to a reward; a ratio of 0 is not shown.
struct MsgArtifactAddition {
	// From the member "artifact_addition", none without an item.
	static std::optional<MsgArtifactAddition> Of(const Json &result);

	int32_t itemId = 0, ratio = 0;
};

// A reward under the server's name for it.
struct MsgGrowUpRewardItemData {
	Text name;
	int64_t count = 0;
	void Read(const Json &in) { READ(in, name, count); }
};
}
