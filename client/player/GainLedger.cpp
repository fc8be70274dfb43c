#include "GainLedger.h"

#include "AddSaturated.h"
#include "Time.h"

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
	// No request waits for longer.
	constexpr double KEPT_SECONDS = 60;
	while(!arrivals.empty() && Time::Now() - arrivals.front().time > Time::Micros(KEPT_SECONDS))
		arrivals.pop_front();

	for(auto [itemId, total] : totals) {
		const int64_t gain = max<int64_t>(total - exchange(given[itemId], total), 0);
		AddSaturated(untold[itemId], gain);
		if(gain)
			arrivals.push_back({Time::Now(), itemId, gain});
		// The new total includes all announced gains.
		announced.erase(itemId);
	}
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

int64_t GainLedger::UnexplainedCount(int itemId) const { return CountIn(untold, itemId) + CountIn(announced, itemId); }

GainLedger::ItemCounts GainLedger::Unexplained() const
{
	ItemCounts unexplained;
	for(auto [itemId, count] : untold) {
		if(const int64_t sum = UnexplainedCount(itemId); sum > 0)
			unexplained[itemId] = sum;
	}
	return unexplained;
}

GainLedger::ItemCounts GainLedger::TakeUnexplained()
{
	ItemCounts unexplained = Unexplained();
	for(auto [itemId, count] : unexplained)
		untold[itemId] -= count;
	return unexplained;
}

// Announced gains stay: the total that includes them may have been lost, and comes with the next one.
void GainLedger::ForgetUnmatched()
{
	shown.clear();
	for(auto &[itemId, count] : untold)
		count = max(count, -announced[itemId]);
}

void GainLedger::MarkTold(int itemId, int64_t count)
{
	int64_t &arrived = untold[itemId], &shownByReels = shown[itemId];
	const int64_t possible = ArrivedSinceRequest(itemId);
	const int64_t fromArrived = max<int64_t>(min({count, arrived, possible}), 0);
	const int64_t notArrived = max<int64_t>(count - fromArrived, 0);
	const int64_t fromReels = min({notArrived, shownByReels, possible - fromArrived});
	shownByReels -= fromReels;
	// Gains that had already arrived are in no later total: only the rest counts as announced.
	AddSaturated(announced[itemId], notArrived - fromReels);
	AddSaturated(arrived, fromReels - count);
}

void GainLedger::MarkShown(int itemId, int64_t before)
{
	const int64_t byReels = max<int64_t>(UnexplainedCount(itemId) - before, 0);
	untold[itemId] -= byReels;
	AddSaturated(shown[itemId], byReels);
}

void GainLedger::BeginAnew()
{
	untold.clear();
	announced.clear();
	shown.clear();
	arrivals.clear();
}

void GainLedger::Restore(const ItemCounts &toldGains)
{
	for(auto [itemId, total] : given)
		untold[itemId] = total - CountIn(toldGains, itemId);
}

void GainLedger::Revert(const GainLedger &earlier, int itemId)
{
	for(ItemCounts GainLedger::*counts : {&GainLedger::untold, &GainLedger::announced, &GainLedger::shown})
		(this->*counts)[itemId] = CountIn(earlier.*counts, itemId);
}
}
