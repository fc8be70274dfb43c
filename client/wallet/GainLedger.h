#pragma once

#include "client/core/AddSaturated.h"
#include "client/core/PerPlayer.h"
#include "engine/scene/Time.h"

namespace Rivu {
// The server's totals of all that it has given, and what of it the player has seen. MissedRewards shows what no message has told.
class GainLedger {
public:
	using ItemCounts = std::map<int, int64_t>;

	static void SetTotals(const ItemCounts &totals);
	static ItemCounts Totals();
	// Gains that have arrived, and that the player has not seen: their message is missing.
	static ItemCounts Missed();
	// The part of the totals that the player has not seen; negative when more was seen than has arrived.
	static ItemCounts Unseen();
	// Returns the same gains and counts them as seen.
	static ItemCounts TakeMissed();

	// The player has seen a gain that has no show, before it arrives.
	static void MarkSeen(int itemId, int64_t count);
	static void MarkUnseen(int itemId, int64_t count) { AddSaturated(gainsByItem[itemId].unseen, count); }
	// Counts all that was given so far as seen.
	static void MarkAllSeen();
	// Runs a show that may tell these gains in any way: afterwards exactly these counts are seen.
	static void ShowExactly(const ItemCounts &shown, const std::function<void()> &show);
	// Counts as seen only what the player had seen before the game ended.
	static void Restore(const ItemCounts &seenGains);
	// After all answers have arrived: forgets gains that were seen but are in no total.
	static void ForgetUnmatched();
	// Reels begin to turn: the coins that are missed by now are not theirs.
	static void BeginReels();
	// Credits the reels with all coins that are missed since they began.
	static void CreditToReels();

	// When the request for the current message was sent, if the message answers one: gains that had arrived before are not those of the
	// message.
	static void SetRequestTime(std::optional<Time::Moment> time) { requestTime = time; }

	// All about one item.
	struct Gains {
		struct Arrival {
			Time::Moment time;
			int64_t count;
		};

		// The server's total; refunds are not included.
		int64_t given = 0;
		// See Unseen.
		int64_t unseen = 0;
		// The part that was seen before it has arrived.
		int64_t seenEarly = 0;
		// Credited to reels. A late answer may have paid a part of it.
		int64_t creditedToReels = 0;
		// Missed when the last reels began.
		int64_t missedBeforeReels = 0;
		std::deque<Arrival> arrivals{};

		int64_t Missed() const { return unseen + seenEarly; }
	};

	static inline PerPlayer<std::map<int, Gains>, GainLedger> gainsByItem;

private:
	// The amount that can have arrived for the current message, shown or not.
	static int64_t ArrivedSinceRequest(const Gains &gains);

	static inline std::optional<Time::Moment> requestTime;
};
}
