/*
 * Runs a daily lottery in which one request lights several of twelve prizes and pays them
 * together. The page, the red dot and the draw all take the number of lights from the same helper,
 * which reads a note of the day and what is left. The draw takes the lights off that note first,
 * then picks and pays the prizes one by one, and at last has the list of activities sent again.
 */
#include "LuckyLights.h"

#include "ActivityList.h"
#include "Random.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	struct Prize {
		const char *itemName;
		int64_t count;
		int weight;
		// The value of coins grows with the player, and is this many shots.
		double shots = 0;
		// Zero shots mean a fixed count, as for diamonds and items.
		int64_t Count(const Account &account) const { return shots ? Worth::GiftOfShots(account, shots, count) : count; }
	};

	// The sixth and the last are the great prizes.
	constexpr Prize PRIZES[] = {
		{Account::COINS, 1000, 20, 2.5},
		{Account::LOCK, 2, 14},
		{Account::COINS, 2000, 16, 4},
		{Account::DIAMONDS, 5, 10},
		{Account::COINS, 5000, 10, 6},
		{Account::COINS, 50000, 1, 30},
		{Account::COINS, 1500, 18, 3},
		{Account::FREEZE, 2, 14},
		{Account::COINS, 3000, 14, 5},
		{Account::COOKIE, 1, 12},
		{Account::DIAMONDS, 10, 6},
		{Account::DIAMONDS, 100, 1},
	};
	constexpr int LIGHTS_A_DAY = 5;

	struct Lights {
		int64_t day = 0;
		int32_t left = 0;
		NOTED(day, left);
	};
	const Note<Lights> LIGHTS{"luckyLights"};

	int LightsLeft(const Account &account, double now)
	{
		const Lights lights = account.Read(LIGHTS);
		// A note from another day counts as a full set, so nothing has to be written at midnight.
		return lights.day == ServerDay::DayNumber(now) ? lights.left : LIGHTS_A_DAY;
	}

	// A light that does not shine yet.
	int DrawLight(const vector<int> &lit)
	{
		// Lights lit in this request weigh nothing, so none comes twice in it. The next request
		// starts with an empty list.
		auto weightOf = [&](int light) { return ranges::count(lit, light) ? 0 : PRIZES[light].weight; };
		int sum = 0, light = 0;
		for(int i = 0; i < int(size(PRIZES)); ++i)
			sum += weightOf(i);
		// Walks along the weights until luck falls below zero. With nothing lit, 0 to 19 give the
		// first prize, and 20 becomes 0, then -14, and gives the second. Zero must go on, or a
		// light of no weight could be chosen.
		for(int luck = Random::Range(0, sum); (luck -= weightOf(light)) >= 0;)
			++light;
		return light;
	}
}

Json LuckyLights::Page(const Account &account, double now, int64_t end)
{
	Json prizes = Json::Array();
	for(const Prize &prize : PRIZES)
		prizes.Append({{"thing", prize.itemName}, {"count", prize.Count(account)}});
	return {{"endTime", end}, {"lights", LightsLeft(account, now)}, {"prizes", prizes}};
}

RED_DOT("hydt_charge") { return LightsLeft(account, now); }

ANSWER("game_second_anniversary_lottery_reward")
{
	int times = params.At("lottery_type").As<int>();
	// What would be left after this draw; below zero means that too many were asked for. At most
	// five lights pass, fewer than there are prizes, so DrawLight has something left to choose.
	int left = LightsLeft(account, Now()) - times;
	if(times < 1 || left < 0) {
		return Reply({
			{"res_code", 1},
			{"lottery_type", times},
			{"res_order", Json::Array()},
			{"res_reward", Json::Array()},
		});
	}

	account.Write(LIGHTS, {ServerDay::DayNumber(Now()), left});
	vector<int> lit;
	Json rewards = Json::Array();
	for(int i = 0; i < times; ++i) {
		lit.push_back(DrawLight(lit));
		const Prize &prize = PRIZES[lit.back()];
		account.Add(prize.itemName, prize.Count(account));
		rewards.Append({{"name", prize.itemName}, {"count", prize.Count(account)}, {"http_id", 0}});
	}

	Reply({
		{"res_code", 0},
		{"lottery_type", times},
		{"res_order", lit},
		{"res_reward", rewards},
	});
	// The page shown to the client contains the number of lights, which has just changed.
	ActivityList::SendAgain(server);
}
}
