/*
 * Runs a daily prize draw over a fixed table of weighted prizes. The draws that are left are saved
 * together with the number of their day, and a count from another day reads as a full allowance,
 * so nothing has to reset it at midnight. The page shows the prizes and the remaining draws
 * without changing them. The answer checks the wanted number of draws, books them, then picks and
 * pays the prizes one after another, and sends the activity list again at the end.
 */
#include "LuckyStrike.h"

#include "ActivityList.h"
#include "engine/core/Random.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"

using namespace std;

namespace Rivu {
namespace {
	struct Prize {
		Account::Reward reward;
		int weight;
		// The worth of the coins in shots, so that they grow with the player.
		double shots = 0;
		// With `shots` at 0 the count is fixed, so the locks come as 2 for everybody. The page and
		// the payout both go through here, so that they follow the same rule.
		int64_t Count(const Account &account) const { return shots ? Economy::GiftOfShots(account, shots, reward.count) : reward.count; }
	};

	// The sixth and the last are the great prizes.
	const Prize PRIZES[] = {
		{.reward = {CurrencyId::COINS, 1000}, .weight = 20, .shots = 2.5},
		{.reward = {ItemId::LOCK, 2}, .weight = 14},
		{.reward = {CurrencyId::COINS, 2000}, .weight = 16, .shots = 4},
		{.reward = {CurrencyId::DIAMONDS, 5}, .weight = 10},
		{.reward = {CurrencyId::COINS, 5000}, .weight = 10, .shots = 6},
		{.reward = {CurrencyId::COINS, 50'000}, .weight = 1, .shots = 30},
		{.reward = {CurrencyId::COINS, 1500}, .weight = 18, .shots = 3},
		{.reward = {ItemId::FREEZE, 2}, .weight = 14},
		{.reward = {CurrencyId::COINS, 3000}, .weight = 14, .shots = 5},
		{.reward = {ItemId::COOKIE, 1}, .weight = 12},
		{.reward = {CurrencyId::DIAMONDS, 10}, .weight = 6},
		{.reward = {CurrencyId::DIAMONDS, 100}, .weight = 1},
	};
	constexpr int DRAWS_A_DAY = 5;

	struct DailyDraws {
		int64_t day = 0;
		int drawsLeft = 0;
		SAVED(day, drawsLeft);
	};
	const SavedValue<DailyDraws> LUCKY_STRIKE_DRAWS{"luckyStrikeDraws"};

	int DrawsLeft(const Account &account, double now)
	{
		const DailyDraws draws = account.Read(LUCKY_STRIKE_DRAWS);
		// If day 100 is saved with 0 draws left, a call on day 101 finds another day and returns
		// 5. A player without saved draws gets 5 in the same way, by the default day 0.
		return draws.day == ServerDay::DayNumber(now) ? draws.drawsLeft : DRAWS_A_DAY;
	}

	// Draws the index of a prize, other than those that were `drawn` before.
	int DrawPrize(const vector<int> &drawn)
	{
		vector<int> weights;
		for(const Prize &prize : PRIZES)
			weights.push_back(prize.weight);
		// A drawn prize keeps its place with weight 0, because the picked index must still fit
		// PRIZES. All weights make 136; once the first prize is drawn, the others share 116. At
		// most five of the twelve are drawn at once, so some weight remains.
		for(int prize : drawn)
			weights[prize] = 0;
		return Random::PickIndex(weights);
	}
}

Json LuckyStrike::Page(const Account &account, double now, int64_t endTime)
{
	Json prizes = Json::Array();
	for(const Prize &prize : PRIZES)
		prizes.Append({{"thing", Account::NameOf(prize.reward.itemId)}, {"count", prize.Count(account)}});
	return {{"endTime", endTime}, {"lights", DrawsLeft(account, now)}, {"prizes", prizes}};
}

RED_DOT("hydt_charge", const Account &account, double now) { return DrawsLeft(account, now) > 0; }

ANSWER("game_second_anniversary_lottery_reward")
{
	const int times = params.At("lottery_type").As<int>();
	const int left = DrawsLeft(account, Now());
	// The upper bound also limits the loop below. A refusal has the same fields as a success, with
	// empty lists.
	if(times < 1 || times > left) {
		return Reply({
			{"res_code", 1},
			{"lottery_type", times},
			{"res_order", Json::Array()},
			{"res_reward", Json::Array()},
		});
	}

	account.Write(LUCKY_STRIKE_DRAWS, {ServerDay::DayNumber(Now()), left - times});
	vector<int> drawn;
	Json rewards = Json::Array();
	for(int i = 0; i < times; ++i) {
		// The list lives for one request only: five draws at once bring five different prizes,
		// while separate requests may repeat one.
		drawn.push_back(DrawPrize(drawn));
		const Prize &prize = PRIZES[drawn.back()];
		// Worked out once, so that the booked and the reported count agree.
		const int64_t count = prize.Count(account);
		account.Add(prize.reward.itemId, count);
		rewards.Append({{"name", Account::NameOf(prize.reward.itemId)}, {"count", count}, {"http_id", 0}});
	}

	// The order holds indexes into PRIZES, which is also the order of the prizes on the page.
	Reply({
		{"res_code", 0},
		{"lottery_type", times},
		{"res_order", drawn},
		{"res_reward", rewards},
	});
	ActivityList::SendAgain(server);
}
}
