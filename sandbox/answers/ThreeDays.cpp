// Gifts for a new player, one on each of three days.
#include "Answer.h"
#include "ConfigTables.h"
#include "DailyGifts.h"
#include "Random.h"
#include "ReadNote.h"

namespace Rivu {
namespace {
	constexpr int DAYS = 3;

	// Coins for some shots of the best cannon.
	Json GiftOf(const Account &account, int day)
	{
		// Pays for `count` shots at the player's gun level, but not less than `least`. At a cost
		// of 400, 50 shots come to 20,000, so 50,000 are paid; at a cost of 2,000 it is 100,000.
		auto shots = [&](int count, int least) {
			return std::max(ConfigTables::WeaponCost(ReadNote<int>(account, "gunLevel")) * count, least);
		};
		switch(day) {
			case 0: return Account::Rewards({{Account::COINS, 20'000}, {Account::DIAMONDS, 60}});
			case 1:
				return Account::Rewards({{Account::COINS, shots(50, 50'000)}, {Account::LASER1, 1}, {Account::FREEZE, 5},
					{Account::LOCK, 5}});
			default: return Account::Rewards({{Account::COINS, shots(100, 100'000)}, {Account::DIAMONDS, 100}, {Account::LASER2, 1}});
		}
	}
}

// For players who began here as newcomers.
ANSWER("game_get_new_user_3day_gift_info")
{
	DailyGifts gifts = ReadNote<DailyGifts>(account, "threeDays");
	bool isToday = gifts.IsTakenToday(Now());
	// On the day of the third gift the page still answers, to show it as taken. From the next day
	// on it refuses.
	if(!account.notes.Has("newcomer") || (gifts.taken >= DAYS && !isToday))
		return Reply({{"code", 1}});
	// The day counts from 0. After the first gift, `taken` is 1: for the rest of that day the
	// answer names day 0 with state 1, and on the next day it names day 1 with state 0.
	Reply({{"show_type", 0}, {"reward_day", isToday ? gifts.taken - 1 : gifts.taken}, {"today_state", int(isToday)}});
}

ANSWER("game_get_new_user_3day_gift_reward")
{
	DailyGifts gifts = ReadNote<DailyGifts>(account, "threeDays");
	if(!account.notes.Has("newcomer") || gifts.taken >= DAYS || gifts.IsTakenToday(Now()))
		return Reply({{"code", 1}});
	// The check above keeps `taken` at 0 to 2, which picks the gift of that day. The answer must
	// hold the rewards before Claim gets it.
	Json answer{{"rewards", GiftOf(account, gifts.taken)}};
	DailyGifts::Claim(account, "threeDays", Now(), answer);
	Reply(answer);
}

ANSWER("game_get_new_user_3day_gift_leds")
{
	constexpr const char *NAMES[] = {"Coral", "Momo", "Captain Lin", "Pearl", "Jonas", "Suki", "Old Sailor", "Bruno"};
	constexpr int COINS[] = {2, 5, 10};
	Json lines = Json::Array();
	// One line for each name, in fixed order. Kind and amount are drawn anew at each request, so
	// they record no real gifts.
	for(const char *name : NAMES)
		lines.Append({{"show_type", 1 + Random::Range(0, 2)}, {"user_name", name},
			{"reward_name", std::to_string(COINS[Random::Range(0, 3)]) + "万金币"}});
	Reply({{"msgs", lines}});
}
}
