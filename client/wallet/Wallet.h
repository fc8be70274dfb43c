#pragma once

#include "GainLedger.h"
#include "client/core/ItemId.h"
#include "client/core/PerPlayer.h"
#include "engine/scene/Node.h"

namespace Rivu {
// What the player has, as the screen tells it: a change is held back until its effect has landed, or its show is over. README.md tells the
// whole way of a gain.
class Wallet {
public:
	// A change that is held back.
	struct Hold {
		enum State {
			// No show has taken the change.
			UNSHOWN,
			// A show brings the change, and the player has yet to see it.
			ON_SHOW,
			// The player has seen the change: only its way into the wallet is still animated.
			SEEN
		};

		int itemId = 0;
		// Messages and scripts call it evtId.
		int id = 0;
		Time::Moment deadline = 0;
		// The amount that has yet to arrive.
		int64_t awaited = 0;
		// The amount that has arrived.
		int64_t arrived = 0;
		State state = UNSHOWN;
		Ref<Node> show = nullptr;

		// 0 for a payment.
		int64_t Count() const { return awaited + arrived; }
	};

	// Holds a change back without a show: for `seconds`, 60 at the most, or until it is released. A negative count is a payment that
	// the server has yet to confirm. Returns the hold's id.
	static int HoldBack(int itemId, int64_t count, float seconds);
	// Holds a gain back until the show releases it or is destroyed. The gain may have arrived already, or still be on its way.
	static void HoldFor(Ref<Node> show, int itemId, int64_t count) { HandTo(show, HoldBack(itemId, count, MAX_HOLD_SECONDS)); }
	// From now on this show holds the change.
	static void HandTo(Ref<Node> show, int id);
	static bool IsHeldBy(Ref<Node> show, int id);
	// Whether the change is held back, and no show has taken it yet.
	static bool IsUnshown(int id);
	// An empty one once the wallet shows it.
	static Hold GetHold(int id);
	// Makes two holds of an item one, so that whoever shows it shows the whole sum. Returns its id.
	static int MergeHolds(int id, int other);

	// The wallet shows this change. Scripts hear of it by "event_add_property", and raise it to do the same.
	static void Release(int id);
	// The wallet shows all that the show holds, or the given part of the rest.
	static void ReleaseFrom(Ref<Node> show, double part = 1);

	// Reels begin to turn, and hold back all coins that no show awaits. `coins` are held back from the start: the stake, or wins that have
	// arrived already.
	static void BeginSpin(Ref<Node> machine, int64_t coins);
	// The player has seen what these reels have won.
	static void EndSpin(Ref<Node> machine);

	// All gains that the player has not seen, including those that shows hold.
	static GainLedger::ItemCounts UnseenGains();
	// The player has seen the gains of this show; only their way into the wallet is still animated.
	static void MarkSeenIn(Ref<Node> show);
	// The player has not seen this gain, although a show had taken it.
	static void MarkUnseen(int id, int itemId, int64_t count);
	static bool IsAnyOnShow();
	// Drops the gains that destroyed shows held, and counts them as unseen.
	static void DropLostShows();

	// The wallet calls these:

	// Divides what has changed in the real balances since the last call, and shows the part that is not held back.
	static void ApplyChanges();
	// Ends the hold with this id, which scripts may make up.
	static void End(int64_t id);
	// Ends the holds whose time is over, or whose show was destroyed.
	static void EndOverdue();
	static void EndAllWithoutShow();

	// The newest hold.
	static inline Owned<int, Wallet> lastId = 0;

private:
	static constexpr float MAX_HOLD_SECONDS = 60;

	// A change goes first to the holds that await it. Reels take the rest of the coins.
	static void ApplyChange(int itemId, int64_t change);
	// Shows the balances anew, which the next frame does at the latest.
	static void ShowBalances(const std::set<int> &changedItems = {});
	// Null once the wallet shows the change.
	static Hold *FindHold(int id);
	template <class F> static void EndIf(F isDue);

	static inline PerPlayer<std::vector<Hold>> holds;
};
}
