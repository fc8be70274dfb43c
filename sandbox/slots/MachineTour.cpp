/*
 * Finds what the rules add to the tour board dealt last.
 */
#include "MachineTour.h"

using namespace std;

namespace Rivu {
MachineTour::MachineTour(Json rules, Text name, vector<ReelMachine::Cells> boards)
	: rules(std::move(rules)), name(std::move(name)), boards(std::move(boards))
{}

Json MachineTour::RuleFor(const char *what) const
{
	if(IsOver() || !dealt)
		return {};
	const Json rulesByBoard = rules.At(name + what);
	// Boards count from 0: after the second DealBoard the key is "1".
	return rulesByBoard ? rulesByBoard.At(to_string(dealt - 1)) : Json();
}
}
