#include "SlotsBets.h"

using namespace std;

namespace NS_SLOTS {
SlotsBets::SlotsBets(vector<int64_t> machineBets) : all(std::move(machineBets)), openCount(all.size()) { ranges::sort(all); }

int64_t SlotsBets::HighestFor(int64_t coins) const
{
	const span<const int64_t> open = Open();
	auto above = ranges::upper_bound(open, coins);
	return above == open.begin() ? 0 : *prev(above);
}

void SlotsBets::Choose(int64_t bet)
{
	const span<const int64_t> open = Open();
	auto found = ranges::find(open, bet);
	chosen = found == open.end() ? 0 : size_t(found - open.begin());
}

void SlotsBets::Choose(BetStep step)
{
	const size_t count = max<size_t>(openCount, 1);
	switch(step) {
		case BetStep::HIGHER: chosen = (chosen + 1) % count; break;
		case BetStep::LOWER: chosen = (chosen + count - 1) % count; break;
		case BetStep::HIGHEST: chosen = count - 1; break;
	}
}

void SlotsBets::OpenUpTo(int64_t highest)
{
	const int64_t before = Chosen();
	const size_t allowed = size_t(ranges::upper_bound(all, highest) - all.begin());
	openCount = min(max<size_t>(allowed, 1), all.size());
	Choose(before);
}
}
