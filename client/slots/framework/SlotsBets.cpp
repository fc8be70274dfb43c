/*
 * Keeps the bets sorted, with the first openCount of them open and the chosen one held as an
 * index. Both ways of choosing, and OpenUpTo, leave that index on an open bet, or at 0 when there
 * are none.
 */
#include "SlotsBets.h"

using namespace std;

namespace NS_SLOTS {
SlotsBets::SlotsBets(vector<int64_t> machineBets) : bet_power_all(std::move(machineBets)), openCount(bet_power_all.size())
{
	ranges::sort(bet_power_all);
}

int64_t SlotsBets::HighestFor(int64_t coins) const
{
	const span<const int64_t> open = bet_power();
	auto above = ranges::upper_bound(open, coins);
	// With 10, 50 and 100 open, 70 coins give 50 and 5 coins give 0.
	return above == open.begin() ? 0 : *prev(above);
}

void SlotsBets::Choose(int64_t bet)
{
	const span<const int64_t> open = bet_power();
	auto found = ranges::find(open, bet);
	bet_power_index = found == open.end() ? 0 : size_t(found - open.begin());
}

void SlotsBets::Choose(BetStep step)
{
	// At least 1, as a remainder by 0 is undefined.
	const size_t count = max<size_t>(openCount, 1);
	switch(step) {
		case BetStep::HIGHER: bet_power_index = (bet_power_index + 1) % count; break;
		// Adding count first keeps the unsigned index from passing below 0: of three bets, 0 leads
		// to 2.
		case BetStep::LOWER: bet_power_index = (bet_power_index + count - 1) % count; break;
		case BetStep::HIGHEST: bet_power_index = count - 1; break;
	}
}

void SlotsBets::OpenUpTo(int64_t highest)
{
	// Read before openCount changes, since a bet beyond it reads as 0.
	const int64_t before = Chosen();
	const size_t allowed = size_t(ranges::upper_bound(bet_power_all, highest) - bet_power_all.begin());
	openCount = min(max<size_t>(allowed, 1), bet_power_all.size());
	Choose(before);
}
}
