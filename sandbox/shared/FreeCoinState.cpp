/*
 * Decides whether coins, a die or a wheel can be claimed, and by what factor they multiply the
 * coins. Claim loads the progress that the rules name, and saves it only when the claim succeeds.
 * It adds no coins to the account itself; it only hands the factor to its caller.
 */
#include "FreeCoinState.h"

#include "Levels.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	struct WheelField {
		int factor;
		// How often the wheel stops at the field, in a thousand turns.
		int weight;
	};
	// The weights add up to 1000, and the mean factor is 2.69. Changing a single weight shifts
	// both.
	constexpr WheelField WHEEL_FIELDS[] = {
		{.factor = 1, .weight = 250},
		{.factor = 2, .weight = 400},
		{.factor = 3, .weight = 200},
		{.factor = 4, .weight = 80},
		{.factor = 5, .weight = 40},
		{.factor = 10, .weight = 20},
		{.factor = 20, .weight = 7},
		{.factor = 40, .weight = 2},
		{.factor = 100, .weight = 1},
	};

	// Turns the wheel, and returns the factor of the field at which it stops.
	int TurnWheel()
	{
		vector<int> weights;
		for(const WheelField &field : WHEEL_FIELDS)
			weights.push_back(field.weight);
		return WHEEL_FIELDS[Random::PickIndex(weights)].factor;
	}
}

FreeCoinState::FreeCoinState(const Account &account, const Rules &rules)
	: rules(rules), coins(Levels::FreeCoins(account)), progress(account.Read(rules.progress))
{}

// A clock that once stood ahead prolongs no wait.
int64_t FreeCoinState::SecondsLeft(double now) const
{
	// With a wait of 600 seconds, a gift due in 200 gives 200, and an overdue one 0. One due in
	// 900 is later than a claim can set it, so it gives 0 too.
	int64_t left = progress.nextGiftTime - int64_t(now);
	return left > rules.waitSeconds ? 0 : max(left, int64_t(0));
}

Json FreeCoinState::ToJson(double now) const
{
	return {
		{"wheel", {{"current", progress.giftsTowardsWheel}, {"total", rules.giftsForWheel}}},
		{"dice", {{"current", progress.giftsTowardsDice}, {"total", rules.giftsForDice}}},
		{"left_seconds", SecondsLeft(now)},
		{"baseChip", coins},
	};
}

optional<int> FreeCoinState::Claim(Account &account, const Rules &rules, double now, Gift gift)
{
	FreeCoinState state(account, rules);
	FreeCoinProgress &progress = state.progress;
	optional<int> factor;
	if(gift == COINS && !state.SecondsLeft(now)) {
		progress.nextGiftTime = int64_t(now) + rules.waitSeconds;
		// Both counters stop at their goals, so gifts beyond a full one are not saved up for a
		// second die or wheel.
		progress.giftsTowardsDice = min(progress.giftsTowardsDice + 1, rules.giftsForDice);
		progress.giftsTowardsWheel = min(progress.giftsTowardsWheel + 1, rules.giftsForWheel);
		factor = 1;
	}
	else if(gift == DICE && progress.giftsTowardsDice >= rules.giftsForDice) {
		progress.giftsTowardsDice = 0;
		factor = Random::Range(1, 7);
	}
	else if(gift == WHEEL && progress.giftsTowardsWheel >= rules.giftsForWheel) {
		progress.giftsTowardsWheel = 0;
		factor = TurnWheel();
	}

	if(factor)
		account.Write(rules.progress, progress);
	return factor;
}

// The VIP coins are added after the multiplication: a base of 5000 with factor 3 and 200 VIP coins
// gives 15'200.
Json FreeCoinState::PaymentToJson(int64_t base, int factor, int vip, int64_t vipCoins)
{
	return {
		{"vipAdd", vipCoins},
		{"vip", vip},
		{"baseChip", base},
		{"factor", factor},
		{"rewards", Account::Rewards({{CurrencyId::COINS, base * factor + vipCoins}})},
	};
}
}
