/*
 * Passes a spin's report to the registered listeners in the order of their registration, and works
 * out how much the spin counts for a task.
 */
#include "SpinReport.h"

namespace Rivu {
int64_t SpinReport::CountFor(SpinTask task) const
{
	switch(task) {
		case SpinTask::SPINS: return paidBet > 0;
		case SpinTask::WINS: return totalWin > 0;
		case SpinTask::BET_COINS: return paidBet;
		case SpinTask::WON_COINS: return totalWin;
		case SpinTask::FEATURES: return openedFeatures;
	}
	return 0;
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
	// Created on the first call, so listeners can register while other static objects are still
	// being initialized.
	static std::vector<Listener> listeners;
	return listeners;
}
}
