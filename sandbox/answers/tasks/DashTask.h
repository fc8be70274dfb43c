#pragma once

#include "sandbox/shared/SpinReport.h"

namespace Rivu {
// A task of the daily dash, as a player has it.
struct DashTask {
	SpinTask counts = SpinTask::SPINS;
	// How much has to be counted.
	int64_t target = 0;
	int64_t coins = 0;
	int points = 0;
	// Spins count only with higher bets than this.
	int64_t lowBet = 0;

	int64_t Count(const SpinReport &spin) const { return spin.bet > lowBet ? spin.CountFor(counts) : 0; }
	Json Rewards() const;
	Json ToJson(int64_t done) const;

private:
	Text Description() const;
};

// A task at the usual bet, from which the players' tasks are made.
struct UsualDashTask {
	SpinTask counts = SpinTask::SPINS;
	int64_t target = 0;
	int64_t coins = 0;
	int points = 0;

	// Much lower bets don't count then. A task that counts spins pays more if its spins had higher bets.
	DashTask ForBet(int64_t bet, int64_t meanBet) const;

private:
	int64_t CoinsFor(int64_t bet) const;
};
using DashChain = std::vector<UsualDashTask>;

struct DashTaskSets {
	// The set changes each day.
	static const DashChain &OfDay(int64_t day);
	// Great tasks for a week, then small ones that go on until its end. They pay coins and few points: the track goes by days.
	static const DashChain &Super();
};
}
