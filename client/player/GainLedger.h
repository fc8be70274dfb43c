#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Time.h"

namespace Rivu {
// Compares what the server has given the player with what the player has seen. MissedRewards shows the difference.
class GainLedger {
public:
	using ItemCounts = std::map<int, int64_t>;

	void SetTotals(const ItemCounts &totals);
	// Gains that have arrived, and that the player has not seen: their message is missing.
	ItemCounts Missed() const;
	// How many of one item have arrived unseen; negative when the player has seen more than has arrived.
	int64_t MissedCount(int itemId) const;
	// Returns the same gains and counts them as seen.
	ItemCounts TakeMissed();

	// After all answers have arrived: forgets gains that were seen but are in no total.
	void ForgetUnmatched();
	void MarkSeen(int itemId, int64_t count);
	// Credits the reels with all unseen gains, except `before`: the amount from before the reels began.
	void CreditToReels(int itemId, int64_t before);

	// Counts all that was given so far as seen.
	void MarkAllSeen();
	// Counts as seen only what the player had read before the game ended.
	void Restore(const ItemCounts &seenGains);

	// When the request for the current message was sent: gains that had arrived before are not those of the message. 0 for a message that
	// answers no request.
	static void SetRequestTime(Time::Moment time) { requestTime = time; }
	// Restores the entries of one item from an earlier copy.
	void Revert(const GainLedger &earlier, int itemId);

	// The server's totals of all that it has given, by item; refunds are not included.
	const ItemCounts &Totals() const { return given; }
	// The part of the totals that the player has not seen; negative when more was seen than has arrived.
	const ItemCounts &Unseen() const { return unseen; }

private:
	struct Arrival {
		Time::Moment time;
		int itemId;
		int64_t count;
	};

	// The amount that can have arrived for the current message, shown or not.
	int64_t ArrivedSinceRequest(int itemId) const;

	ItemCounts given, unseen;
	// Gains that were seen before they arrived.
	ItemCounts seenEarly;
	// Gains credited to reels. A late answer may have paid a part of them.
	ItemCounts creditedToReels;
	std::deque<Arrival> arrivals;
	static inline Time::Moment requestTime = 0;
};
}
