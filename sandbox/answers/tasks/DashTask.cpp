/*
 * Turns the tasks written for the usual bet into tasks that fit a player's own bets, and describes
 * them for the client. A chain from DashTaskSets holds the usual tasks; ForBet makes a DashTask of
 * one of them, which then counts spins and gives its rewards and JSON.
 */
#include "DashTask.h"

#include "engine/core/Format.h"
#include "sandbox/shared/Bets.h"

using namespace std;

namespace Rivu {
namespace {
	bool IsInCoins(SpinTask counts) { return counts == SpinTask::BET_COINS || counts == SpinTask::WON_COINS; }
}

Json DashTask::Rewards() const { return Account::Rewards({{CurrencyId::COINS, coins}}); }

Json DashTask::ToJson(int64_t done) const
{
	return {
		{"task_process", done},
		{"task_target", target},
		{"task_value", points},
		{"task_description", Description()},
		{"task_rewards", Rewards()},
		{"pays_more", !IsInCoins(counts)},
	};
}

Text DashTask::Description() const
{
	static const map<SpinTask, const char *> SENTENCES{
		{SpinTask::SPINS, "下注{0}次"},
		{SpinTask::WINS, "赢{0}次"},
		{SpinTask::BET_COINS, "下注{0}金币"},
		{SpinTask::WON_COINS, "赢{0}金币"},
		{SpinTask::FEATURES, "获得{0}次特殊游戏"},
	};
	// Has no sentences for tasks in coins, for which at() would throw. ForBet leaves their lowBet
	// at 0, so they don't get here.
	static const map<SpinTask, const char *> SENTENCES_WITH_BET{
		{SpinTask::SPINS, "用大于{0}的押注旋转{1}次"},
		{SpinTask::WINS, "用大于{0}的押注赢{1}次"},
		{SpinTask::FEATURES, "用大于{0}的押注获得{1}次特殊游戏"},
	};

	if(lowBet)
		return Texts::Format(SENTENCES_WITH_BET.at(counts), {lowBet, target});
	return Texts::Format(SENTENCES.at(counts), {target});
}

DashTask UsualDashTask::ForBet(int64_t bet, int64_t meanBet) const
{
	// Multiplies before it divides, to keep the fraction of the bets: at twice the usual bet a
	// target of 200,000 becomes 400,000. Higher bets fill such a target faster by themselves, so
	// meanBet has no part in the coins.
	if(IsInCoins(counts))
		return {.counts = counts, .target = target * bet / Bets::USUAL, .coins = CoinsFor(bet), .points = points};
	// Count wants more than this: for a usual bet of 10,000, if that is not the lowest, a spin
	// with 5,000 doesn't count. At the lowest bet there is no such limit.
	const int64_t lowBet = bet > Bets::LOWEST ? bet / 2 : 0;
	return {.counts = counts, .target = target, .coins = CoinsFor(max(bet, meanBet)), .points = points, .lowBet = lowBet};
}

int64_t UsualDashTask::CoinsFor(int64_t bet) const
{
	// Below the usual bet the coins shrink in proportion, above it they grow at half that rate:
	// 10,000 coins become 5000 at half the bet and 15,000 at twice the bet. Both formulas meet at
	// the usual bet.
	return bet < Bets::USUAL ? coins * bet / Bets::USUAL : coins * (bet + Bets::USUAL) / (2 * Bets::USUAL);
}

const DashChain &DashTaskSets::OfDay(int64_t day)
{
	static const vector<DashChain> SETS{
		{
			{.counts = SpinTask::WINS, .target = 4, .coins = 10'000, .points = 10},
			{.counts = SpinTask::BET_COINS, .target = 200'000, .coins = 20'000, .points = 10},
			{.counts = SpinTask::FEATURES, .target = 1, .coins = 40'000, .points = 15},
		},
		{
			{.counts = SpinTask::SPINS, .target = 10, .coins = 10'000, .points = 10},
			{.counts = SpinTask::BET_COINS, .target = 200'000, .coins = 20'000, .points = 10},
			{.counts = SpinTask::WINS, .target = 3, .coins = 30'000, .points = 15},
		},
		{
			{.counts = SpinTask::SPINS, .target = 12, .coins = 10'000, .points = 10},
			{.counts = SpinTask::WON_COINS, .target = 80'000, .coins = 20'000, .points = 10},
			{.counts = SpinTask::WINS, .target = 8, .coins = 30'000, .points = 15},
		},
	};
	// Day 7 has the set with index 7 % 3 = 1. Another number of sets would also change the tasks
	// of a day that has begun.
	return SETS[size_t(day) % SETS.size()];
}

const DashChain &DashTaskSets::Super()
{
	// Built at the first call and then kept, as callers get a reference. It has 5 great tasks and
	// 20 * 3 small ones, 65 in all.
	static const DashChain tasks = [] {
		constexpr int ROUNDS = 20;
		const DashChain smallTasks{
			{.counts = SpinTask::WINS, .target = 30, .coins = 30'000, .points = 1},
			{.counts = SpinTask::FEATURES, .target = 1, .coins = 30'000, .points = 1},
			{.counts = SpinTask::SPINS, .target = 80, .coins = 30'000, .points = 1},
		};
		DashChain chain{
			{.counts = SpinTask::BET_COINS, .target = 300'000, .coins = 60'000, .points = 5},
			{.counts = SpinTask::WINS, .target = 15, .coins = 80'000, .points = 5},
			{.counts = SpinTask::FEATURES, .target = 2, .coins = 100'000, .points = 5},
			{.counts = SpinTask::WON_COINS, .target = 1'000'000, .coins = 120'000, .points = 5},
			{.counts = SpinTask::SPINS, .target = 100, .coins = 200'000, .points = 5},
		};
		for(int round = 0; round < ROUNDS; ++round)
			chain.insert(chain.end(), smallTasks.begin(), smallTasks.end());
		return chain;
	}();
	return tasks;
}
}
