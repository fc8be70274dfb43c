#include "GainLedger.h"

#include "AddSaturated.h"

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
	for(auto [itemId, total] : totals) {
		AddSaturated(untold[itemId], max<int64_t>(total - exchange(given[itemId], total), 0));
		// The new total includes all announced gains.
		announced.erase(itemId);
	}
}

GainLedger::ItemCounts GainLedger::Unexplained() const
{
	ItemCounts unexplained;
	for(auto [itemId, count] : untold)
		if(int64_t sum = count + CountIn(announced, itemId); sum > 0)
			unexplained[itemId] = sum;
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
	const int64_t notArrived = max<int64_t>(count - max<int64_t>(arrived, 0), 0);
	const int64_t fromReels = min(notArrived, shownByReels);
	shownByReels -= fromReels;
	// Gains that had already arrived are in no later total: only the rest counts as announced.
	AddSaturated(announced[itemId], notArrived - fromReels);
	AddSaturated(arrived, fromReels - count);
}

void GainLedger::MarkShown(int itemId, int64_t before)
{
	int64_t &arrived = untold[itemId];
	const int64_t byReels = max<int64_t>(arrived - before, 0);
	arrived -= byReels;
	AddSaturated(shown[itemId], byReels);
}

void GainLedger::BeginAnew()
{
	untold.clear();
	announced.clear();
	shown.clear();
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
