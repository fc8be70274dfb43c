#pragma once

#include "ReelMachine.h"

namespace Rivu {
// The first results at a machine, as its rules write them: in a walk they show at once all that the machine can do.
class MachineTour {
public:
	// No results: the machine spins by chance.
	MachineTour() = default;
	// The member of the rules with that name, whose boards are read already.
	MachineTour(Json rules, Text name, std::vector<ReelMachine::Cells> boards);

	// The tour ends as its last board is dealt.
	bool IsOver() const { return dealt == boards.size(); }
	const ReelMachine::Cells &DealBoard() { return boards.at(dealt++); }
	// What the rules say beside the board that was dealt last: "HoldGame" finds it in "tourHoldGame". None when the tour is over.
	Json RuleFor(const char *what) const;

private:
	Json rules;
	Text name;
	std::vector<ReelMachine::Cells> boards;
	size_t dealt = 0;
};

// The spins of a feature on a tour, as the rules write them.
class TourSpins {
public:
	// A feature that spins by chance.
	TourSpins() = default;
	explicit TourSpins(Json spins) : spins(std::move(spins)) {}
	explicit operator bool() const { return bool(spins); }
	Json Next() { return spins.At(next++); }

private:
	Json spins;
	int next = 0;
};
}
