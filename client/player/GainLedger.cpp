#include "GainLedger.h"

#include "client/core/AddSaturated.h"
#include "engine/scene/Time.h"

using namespace std;

namespace Rivu {
namespace {
	int64_t CountIn(const GainLedger::ItemCounts &counts, int itemId)
	{
		auto count = counts.find(itemId);
		return count == counts.end() ? 0 : count->second;
	}
}

void GainLedger::SetTotals(const ItemCounts &totals)
{
	// How long arrivals are kept: no request waits for its answer longer.
	constexpr double KEPT_SECONDS = 60;
	while(!arrivals.empty() && Time::IsOlder(arrivals.front().time, KEPT_SECONDS))
		arrivals.pop_front();

	for(auto [itemId, total] : totals) {
		const int64_t gain = max<int64_t>(total - exchange(given[itemId], total), 0);
		AddSaturated(unseen[itemId], gain);
		if(gain)
			arrivals.push_back({Time::Now(), itemId, gain});
		// The new total includes all gains that were seen early.
		seenEarly.erase(itemId);
	}
}

GainLedger::ItemCounts GainLedger::Missed() const
{
	ItemCounts missed;
	for(auto [itemId, count] : unseen) {
		if(const int64_t sum = MissedCount(itemId); sum > 0)
			missed[itemId] = sum;
	}
	return missed;
}

int64_t GainLedger::MissedCount(int itemId) const { return CountIn(unseen, itemId) + CountIn(seenEarly, itemId); }

GainLedger::ItemCounts GainLedger::TakeMissed()
{
	ItemCounts missed = Missed();
	for(auto [itemId, count] : missed)
		unseen[itemId] -= count;
	return missed;
}

// Gains that were seen early stay: the total that includes them may have been lost, and comes with the next one.
void GainLedger::ForgetUnmatched()
{
	creditedToReels.clear();
	for(auto &[itemId, count] : unseen)
		count = max(count, -seenEarly[itemId]);
}

// An example: the player sees 100 coins, of which 60 have arrived unseen, and 30 were credited to reels. The last 10 are seen early: the
// next total will include them. Until then `unseen` is -10.
void GainLedger::MarkSeen(int itemId, int64_t count)
{
	int64_t &unseenCount = unseen[itemId];
	int64_t &reelsCount = creditedToReels[itemId];
	const int64_t arrivedCount = ArrivedSinceRequest(itemId);
	const int64_t fromUnseen = max<int64_t>(min({count, unseenCount, arrivedCount}), 0);
	const int64_t rest = max<int64_t>(count - fromUnseen, 0);
	const int64_t fromReels = min({rest, reelsCount, arrivedCount - fromUnseen});

	reelsCount -= fromReels;
	AddSaturated(seenEarly[itemId], rest - fromReels);
	AddSaturated(unseenCount, fromReels - count);
}

void GainLedger::CreditToReels(int itemId, int64_t before)
{
	const int64_t byReels = max<int64_t>(MissedCount(itemId) - before, 0);
	unseen[itemId] -= byReels;
	AddSaturated(creditedToReels[itemId], byReels);
}

void GainLedger::MarkAllSeen()
{
	unseen.clear();
	seenEarly.clear();
	creditedToReels.clear();
	arrivals.clear();
}

void GainLedger::Restore(const ItemCounts &seenGains)
{
	for(auto [itemId, total] : given)
		unseen[itemId] = total - CountIn(seenGains, itemId);
}

void GainLedger::Revert(const GainLedger &earlier, int itemId)
{
	for(ItemCounts GainLedger::*counts : {&GainLedger::unseen, &GainLedger::seenEarly, &GainLedger::creditedToReels})
		(this->*counts)[itemId] = CountIn(earlier.*counts, itemId);
}

int64_t GainLedger::ArrivedSinceRequest(int itemId) const
{
	if(!requestTime)
		return INT64_MAX;
	int64_t sum = 0;
	for(const Arrival &arrival : arrivals) {
		if(arrival.itemId == itemId && arrival.time >= requestTime)
			AddSaturated(sum, arrival.count);
	}
	return sum;
}
}
