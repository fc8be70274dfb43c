#pragma once

#include "sandbox/Registered.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// The things that tasks may count.
enum class SpinTask { SPINS, WINS, BET_COINS, WON_COINS, FEATURES };

// One spin at a slot machine. Features that count spins hear of it after the client has its result:
//
//     ON_SPIN(Sandbox &server, const SpinReport &spin) { server.account.Increase(SPINS, spin.CountFor(SpinTask::SPINS)); }
struct SpinReport {
	int gameId = 0;
	int64_t bet = 0;
	// The part of the bet that was paid: 0 for a free spin.
	int64_t paidBet = 0;
	int64_t totalWin = 0;
	int openedFeatures = 0;

	int64_t CountFor(SpinTask task) const;

	using Listener = void (*)(Sandbox &server, const SpinReport &spin);
	static bool Register(Listener listener);
	void Send(Sandbox &server) const;

private:
	static std::vector<Listener> &Listeners();
};
}

#define ON_SPIN(...) REGISTERED(void, (__VA_ARGS__), ::Rivu::SpinReport::Register)
