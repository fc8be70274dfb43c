#pragma once

namespace NS_SLOTS {
enum class BetStep { HIGHER, LOWER, HIGHEST };

// The bets of a machine and the chosen one. The player's level may open only the lower bets.
class SlotsBets {
public:
	// No machine is open: all bets are 0.
	SlotsBets() = default;
	// Opens all of them, and chooses the lowest.
	explicit SlotsBets(std::vector<int64_t> machineBets);

	int64_t Chosen() const { return At(bet_power_index); }
	int64_t Lowest() const { return At(0); }
	bool IsLowest() const { return bet_power_index == 0; }
	bool IsHighest() const { return bet_power_index + 1 >= openCount; }
	bool Has(int64_t bet) const { return std::ranges::binary_search(bet_power(), bet); }
	// The highest bet that so many coins can pay; 0 if there is none.
	int64_t HighestFor(int64_t coins) const;
	// Whether a higher level opens more of them, and the next one of these.
	bool HasLocked() const { return openCount < bet_power_all.size(); }
	int64_t NextLocked() const { return bet_power_all.at(openCount); }

	// Chooses the lowest bet if this one is not open.
	void Choose(int64_t bet);
	// From the highest bet the next higher one is the lowest, and the other way round.
	void Choose(BetStep step);
	// Opens the bets up to `highest`, but always the lowest one. The chosen bet stays if it is open.
	void OpenUpTo(int64_t highest);

private:
	int64_t At(size_t index) const { return index < openCount ? bet_power_all[index] : 0; }
	std::span<const int64_t> bet_power() const { return std::span(bet_power_all).first(openCount); }

	// In ascending order.
	std::vector<int64_t> bet_power_all;
	// The player may choose so many of them, from the lowest on.
	size_t openCount = 0;
	// The place of the chosen one.
	size_t bet_power_index = 0;
};
}
