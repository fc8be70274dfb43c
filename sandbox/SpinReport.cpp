#include "SpinReport.h"

namespace Rivu {
int64_t SpinReport::CountFor(const Text &task) const
{
	constexpr int64_t BIG = 10;
	const std::map<Text, int64_t> counts{{"spin", paidBet > 0}, {"win", totalWin > 0}, {"bet", paidBet}, {"feature", features},
		{"gain", totalWin}, {"big", totalWin >= bet * BIG && totalWin}};
	return counts.at(task);
}

std::vector<SpinReport::Listener> &SpinReport::Listeners()
{
	static std::vector<Listener> ears;
	return ears;
}

bool SpinReport::Register(Listener ear) { return Listeners().push_back(ear), true; }

void SpinReport::Send(Sandbox &server) const
{
	for(Listener ear : Listeners())
		ear(server, *this);
}
}
