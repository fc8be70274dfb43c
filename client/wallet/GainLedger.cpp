#include "GainLedger.h"

#include "client/core/AddSaturated.h"
#include "client/core/ItemId.h"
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
	while(!counts.arrivals.empty() && Time::IsOlder(counts.arrivals.front().time, KEPT_SECONDS))
		counts.arrivals.pop_front();

	for(auto [itemId, total] : totals) {
		const int64_t gain = max<int64_t>(total - exchange(counts.given[itemId], total), 0);
		AddSaturated(counts.unseen[itemId], gain);
		if(gain)
			counts.arrivals.push_back({Time::Now(), itemId, gain});
		// The new total includes all gains that were seen early.
		counts.seenEarly.erase(itemId);
	}
}

GainLedger::ItemCounts GainLedger::Missed()
{
	ItemCounts missed;
	for(auto [itemId, count] : counts.unseen) {
		if(const int64_t sum = MissedCount(itemId); sum > 0)
			missed[itemId] = sum;
	}
	return missed;
}

int64_t GainLedger::MissedCount(int itemId) { return CountIn(counts.unseen, itemId) + CountIn(counts.seenEarly, itemId); }

GainLedger::ItemCounts GainLedger::TakeMissed()
{
	ItemCounts missed = Missed();
	for(auto [itemId, count] : missed)
		counts.unseen[itemId] -= count;
	return missed;
}

// Gains that were seen early stay: the total that includes them may have been lost, and comes with the next one.
void GainLedger::ForgetUnmatched()
{
	counts.creditedToReels.clear();
	for(auto &[itemId, count] : counts.unseen)
		count = max(count, -counts.seenEarly[itemId]);
}

// An example: the player sees 100 coins, of which 60 have arrived unseen, and 30 were credited to reels. The last 10 are seen early: the
// next total will include them. Until then `unseen` is -10.
void GainLedger::MarkSeen(int itemId, int64_t count)
{
	onSeen(itemId, count);
	int64_t &unseenCount = counts.unseen[itemId];
	int64_t &reelsCount = counts.creditedToReels[itemId];
	const int64_t arrivedCount = ArrivedSinceRequest(itemId);
	const int64_t fromUnseen = max<int64_t>(min({count, unseenCount, arrivedCount}), 0);
	const int64_t rest = max<int64_t>(count - fromUnseen, 0);
	const int64_t fromReels = min({rest, reelsCount, arrivedCount - fromUnseen});

	reelsCount -= fromReels;
	AddSaturated(counts.seenEarly[itemId], rest - fromReels);
	AddSaturated(unseenCount, fromReels - count);
}

void GainLedger::CreditToReels(int64_t before)
{
	const int64_t byReels = max<int64_t>(MissedCount(CurrencyId::COINS) - before, 0);
	counts.unseen[CurrencyId::COINS] -= byReels;
	AddSaturated(counts.creditedToReels[CurrencyId::COINS], byReels);
}

void GainLedger::MarkAllSeen()
{
	counts.unseen.clear();
	counts.seenEarly.clear();
	counts.creditedToReels.clear();
	counts.arrivals.clear();
}

void GainLedger::Restore(const ItemCounts &seenGains)
{
	for(auto [itemId, total] : counts.given)
		counts.unseen[itemId] = total - CountIn(seenGains, itemId);
}

void GainLedger::ShowExactly(const ItemCounts &gains, const function<void()> &show)
{
	const Counts before = counts();
	show();
	for(auto [itemId, count] : gains) {
		for(ItemCounts Counts::*part : {&Counts::unseen, &Counts::seenEarly, &Counts::creditedToReels})
			(counts.Mutable().*part)[itemId] = CountIn(before.*part, itemId);
		MarkSeen(itemId, count);
	}
}

int64_t GainLedger::ArrivedSinceRequest(int itemId)
{
	if(!requestTime)
		return INT64_MAX;
	int64_t sum = 0;
	for(const Counts::Arrival &arrival : counts.arrivals) {
		if(arrival.itemId == itemId && arrival.time >= *requestTime)
			AddSaturated(sum, arrival.count);
	}
	return sum;
}
}
