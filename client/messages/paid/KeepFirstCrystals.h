#pragma once

#include <algorithm>
#include <iterator>

namespace Rivu {
// Rewards show crystals of all colours as one item: of those in the list only the first one is kept.
template <class Items, class F> void KeepFirstCrystals(Items &items, F isCrystal)
{
	auto first = std::ranges::find_if(items, isCrystal);
	if(first != items.end())
		items.erase(std::remove_if(std::next(first), items.end(), isCrystal), items.end());
}
}
