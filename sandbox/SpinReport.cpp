#include "SpinReport.h"

namespace Rivu {
int64_t SpinReport::CountFor(const Text &task) const
{
	constexpr int64_t BIG = 10;
	const std::map<Text, int64_t> counts{
		{"spin", paid > 0}, {"win", won > 0}, {"bet", paid}, {"feature", features}, {"gain", won}, {"big", won >= bet * BIG && won}};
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
