#pragma once

#include "engine/core/JsonFields.h"

namespace NS_SLOTS {
// A cell of the reels, or of a board in their place.
struct WinSymbolWrapper1 {
	int ColumnIndex = 0, RowIndex = 0;
	auto operator<=>(const WinSymbolWrapper1 &) const = default;

	// In messages a cell is a list of both numbers. Any other list lies outside of all boards.
	friend void ReadValue(const Json &value, WinSymbolWrapper1 &cell)
	{
		const std::vector<int> numbers = value.As<std::vector<int>>();
		cell = numbers.size() == 2 ? WinSymbolWrapper1{numbers[0], numbers[1]} : WinSymbolWrapper1{-1, -1};
	}
};

using ReelCell = WinSymbolWrapper1;
}
