#include "GainLedger.h"

#include "AddSaturated.h"

using namespace std;

namespace Rivu {
void GainLedger::SetTotals(const ItemCounts &totals)
{
	for(auto [itemId, total] : totals) {
		AddSaturated(untold[itemId], max<int64_t>(total - exchange(given[itemId], total), 0));
		// The new total includes all announced gains.
		announced.erase(itemId);
	}
}

GainLedger::ItemCounts GainLedger::Unexplained()
{
	ItemCounts come;
	for(auto [itemId, count] : untold)
		if(int64_t more = count + announced[itemId]; more > 0)
			come[itemId] = more;
	return come;
}

GainLedger::ItemCounts GainLedger::TakeUnexplained()
{
	ItemCounts come = Unexplained();
	for(auto [itemId, count] : come)
		untold[itemId] -= count;
	return come;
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
	int64_t &come = untold[itemId], &byReels = shown[itemId];
	int64_t more = max<int64_t>(count - max<int64_t>(come, 0), 0), part = min(more, byReels);
	byReels -= part;
	// Gains that had already arrived are in no later total: only the rest counts as announced.
	AddSaturated(announced[itemId], more - part);
	AddSaturated(come, part - count);
}

void GainLedger::MarkShown(int itemId, int64_t before)
{
	int64_t &come = untold[itemId], more = max<int64_t>(come - before, 0);
	come -= more;
	AddSaturated(shown[itemId], more);
}

void GainLedger::Revert(const GainLedger &to, int itemId)
{
	for(ItemCounts GainLedger::*part : {&GainLedger::untold, &GainLedger::announced, &GainLedger::shown}) {
		auto known = (to.*part).find(itemId);
		(this->*part)[itemId] = known == (to.*part).end() ? 0 : known->second;
	}
}
}
