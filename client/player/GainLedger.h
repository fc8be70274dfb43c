// Compares what the server has given the player with what the player has been told. MissedRewards shows the difference.
#pragma once

#include "PerPlayer.h"

namespace Rivu {
struct GainLedger {
	using ItemCounts = std::map<int, int64_t>;

	void SetTotals(const ItemCounts &totals);
	// Gains that have arrived without the player being told.
	ItemCounts Unexplained() const;
	// Gains of this item that have arrived without a word, and were not announced; negative when more was told than has arrived.
	int64_t UnexplainedCount(int itemId) const;
	// Returns the same gains and counts them as told.
	ItemCounts TakeUnexplained();
	// After all answers have arrived: forgets gains that were told but are in no total.
	void ForgetUnmatched();
	void MarkTold(int itemId, int64_t count);
	// Credits the reels with all untold gains, except `before`: the amount from before the reels began.
	void MarkShown(int itemId, int64_t before);
	// Counts all that was given so far as told.
	void BeginAnew();
	// Counts as told only what the player had been shown before the game ended.
	void Restore(const ItemCounts &toldGains);
	// What the present message tells was asked for at that time, so it is nothing that had arrived before. 0 for a message that answers
	// no request.
	static void SetRequestTime(int64_t time) { requestTime = time; }
	// Restores the entries of one item from an earlier copy.
	void Revert(const GainLedger &earlier, int itemId);

	// The server's totals of all that it has given, by item; refunds are not included.
	ItemCounts given;
	// The part of `given` that the player has not been told of; negative when more was told than has arrived.
	ItemCounts untold;
	// Gains that were told before they arrived.
	ItemCounts announced;
	// Gains credited to reels. A late answer may have paid a part of them.
	ItemCounts shown;

private:
	struct Arrival {
		int64_t time;
		int itemId;
		int64_t count;
	};

	// What can have arrived for the present message, told or not.
	int64_t ArrivedSinceRequest(int itemId) const;

	std::deque<Arrival> arrivals;
	static inline int64_t requestTime = 0;
};
}
