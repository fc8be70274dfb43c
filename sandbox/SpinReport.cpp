#include "SpinReport.h"

namespace Rivu {
int64_t SpinReport::CountFor(const Text &task) const
{
	constexpr int64_t BIG_WIN_BETS = 10;
	const std::map<Text, int64_t> counts{
		{"spin", paidBet > 0},
		{"win", totalWin > 0},
		{"bet", paidBet},
		{"feature", features},
		{"gain", totalWin},
		{"big", totalWin >= bet * BIG_WIN_BETS && totalWin},
	};
	return counts.at(task);
}

bool SpinReport::Register(Listener listener)
{
	Listeners().push_back(listener);
	return true;
}

void SpinReport::Send(Sandbox &server) const
{
	for(Listener listener : Listeners())
		listener(server, *this);
}

std::vector<SpinReport::Listener> &SpinReport::Listeners()
{
	static std::vector<Listener> listeners;
	return listeners;
}
}
