/*
 * Turns a spin's result into task counts and passes the report to the registered listeners in the
 * order they were registered.
 */
#include "SpinReport.h"

using namespace std;

namespace Rivu {
int64_t SpinReport::CountFor(SpinTask task) const
{
	switch(task) {
		// A paid spin counts as 1, a free one as 0.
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

vector<SpinReport::Listener> &SpinReport::Listeners()
{
	static vector<Listener> listeners;
	return listeners;
}
}
