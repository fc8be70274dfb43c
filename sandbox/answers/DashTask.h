#pragma once

#include "sandbox/shared/SpinReport.h"

namespace Rivu {
// A task of the daily dash. Its target and its coins depend on the player's bet.
struct DashTask {
	SpinTask counts;
	// How much has to be counted at the usual bet.
	int64_t target;
	// The reward at the usual bet.
	int64_t coins;
	int points;
	// Spins count only with higher bets than this.
	int64_t lowBet = 0;

	// The task for another bet. Much lower bets don't count then. A task that counts spins pays more if its spins had higher bets.
	DashTask ForBet(int64_t bet, int64_t meanBet) const;
	int64_t Count(const SpinReport &spin) const { return spin.bet > lowBet ? spin.CountFor(counts) : 0; }
	Json Rewards() const;
	Json ToJson(int64_t done) const;

private:
	int64_t CoinsFor(int64_t bet) const;
	bool IsInCoins() const { return counts == SpinTask::BET_COINS || counts == SpinTask::WON_COINS; }
	Text Description() const;
};
using DashChain = std::vector<DashTask>;

struct DashTaskSets {
	// The set changes each day.
	static const DashChain &OfDay(int64_t day);
	// Great tasks for a week, then small ones that go on until its end. They pay coins and few points: the track goes by days.
	static const DashChain &Super();
};
}
