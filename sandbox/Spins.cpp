/*
 * Works out what a spin counts for a named task, and tells the registered ears of it.
 */
#include "Spins.h"

namespace Rivu {
int64_t Spun::For(const Text &task) const
{
	constexpr int64_t BIG = 10;
	// With a bet of 50, a win of 500 is big and 499 is not. The last check keeps a spin with
	// neither bet nor win from counting.
	const std::map<Text, int64_t> counts{
		{"spin", paid > 0}, {"win", won > 0}, {"bet", paid}, {"feature", features}, {"gain", won}, {"big", won >= bet * BIG && won}};
	return counts.at(task);
}

std::vector<Spun::Ear> &Spun::Ears()
{
	static std::vector<Ear> ears;
	return ears;
}

bool Spun::Know(Ear ear) { return Ears().push_back(ear), true; }

void Spun::Tell(Sandbox &server) const
{
	for(Ear ear : Ears())
		ear(server, *this);
}
}
