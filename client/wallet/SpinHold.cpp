/*
 * Keeps the turning machines in the order in which they began, each with the coins it holds back.
 * Begin and End also tell GainLedger which coins the reels may claim as theirs. Nothing here
 * refreshes the shown balance: that is left to the callers.
 */
#include "SpinHold.h"

#include "GainLedger.h"
#include "client/core/AddSaturated.h"

using namespace std;

namespace Rivu {
void SpinHold::MarkSeen(Ref<Node> machine)
{
	if(ranges::find(spins, machine, &Spin::machine) != spins.end())
		GainLedger::CreditToReels();
}

void SpinHold::Abandon(Ref<Node> machine)
{
	erase_if(spins, [machine](const Spin &spin) { return spin.machine == machine; });
}

bool SpinHold::AbandonLost()
{
	return erase_if(spins, [](const Spin &spin) { return !spin.machine; });
}

void SpinHold::Begin(Ref<Node> machine, int64_t coins)
{
	auto spin = ranges::find(spins, machine, &Spin::machine);
	// A machine that already turns only adds to its coins; the ledger's starting point stays.
	if(spin == spins.end()) {
		spin = spins.insert(spin, {machine});
		GainLedger::BeginReels();
	}
	AddSaturated(spin->held, coins);
}

optional<int64_t> SpinHold::End(Ref<Node> machine)
{
	auto spin = ranges::find(spins, machine, &Spin::machine);
	if(spin == spins.end())
		return nullopt;
	GainLedger::CreditToReels();
	const int64_t heldCoins = spin->held;
	spins.erase(spin);
	return heldCoins;
}

int64_t SpinHold::HeldCoins()
{
	int64_t sum = 0;
	for(const Spin &spin : spins)
		AddSaturated(sum, spin.held);
	return sum;
}

// The first reels take the change, but never hold less than 0.
void SpinHold::ApplyChange(int64_t change)
{
	if(spins.empty())
		return;
	int64_t &held = spins.front().held;
	// If 30 are held and 50 are paid, the reels drop to 0, and the other 20 come off the shown
	// balance.
	AddSaturated(held, change);
	held = max<int64_t>(held, 0);
}

int64_t SpinHold::HandOver(int64_t count)
{
	int64_t taken = 0;
	for(Spin &spin : spins) {
		// Asked for 100, machines that hold 70 and 50 give 70 and 30, and the second keeps 20.
		const int64_t part = min(spin.held, count - taken);
		spin.held -= part;
		taken += part;
	}
	return taken;
}
}
