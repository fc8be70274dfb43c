#include "SpinHold.h"

#include "HeldGains.h"
#include "client/core/AddSaturated.h"
#include "client/core/AtStart.h"
#include "client/core/ItemId.h"

using namespace std;

namespace Rivu {
AT_START
{
	HeldGains::takeFromReels = &SpinHold::HandOver;
	GainLedger::onSeen = [](int itemId, int64_t count) {
		if(itemId == CurrencyId::COINS)
			SpinHold::OnCoinsSeen(count);
	};
}

void SpinHold::Begin(Ref<Node> machine, int64_t coins)
{
	auto spin = ranges::find(spins, machine, &Spin::machine);
	if(spin == spins.end())
		spin = spins.insert(spin, {machine, GainLedger::MissedCount(CurrencyId::COINS)});
	AddSaturated(spin->held, coins);
	HeldGains::onChange();
}

void SpinHold::End(Ref<Node> machine)
{
	auto spin = ranges::find(spins, machine, &Spin::machine);
	if(spin == spins.end())
		return;
	MarkSeen(machine);
	const int64_t heldCoins = spin->held;
	spins.erase(spin);
	// Coins that the reels held may be the gain that a show waits for.
	ApplyChange(HeldGains::ApplyChange(CurrencyId::COINS, heldCoins));
	HeldGains::onChange();
}

void SpinHold::MarkSeen(Ref<Node> machine)
{
	for(const Spin &spin : spins) {
		if(spin.machine == machine)
			GainLedger::CreditToReels(spin.unseenBefore);
	}
}

void SpinHold::Abandon(Ref<Node> machine)
{
	erase_if(spins, [machine](const Spin &spin) { return spin.machine == machine; });
}

bool SpinHold::AbandonLost()
{
	return erase_if(spins, [](const Spin &spin) { return !spin.machine; });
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
	AddSaturated(held, change);
	held = max<int64_t>(held, 0);
}

int64_t SpinHold::HandOver(int64_t count)
{
	int64_t taken = 0;
	for(Spin &spin : spins) {
		const int64_t part = min(spin.held, count - taken);
		spin.held -= part;
		taken += part;
	}
	return taken;
}

void SpinHold::OnCoinsSeen(int64_t count)
{
	for(Spin &spin : spins) {
		if(spin.unseenBefore == count)
			spin.unseenBefore = 0;
	}
}
}
