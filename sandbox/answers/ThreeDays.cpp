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
	Json GiftOf(const Books &books, int day)
	{
		auto shots = [&](int count, int least) { return std::max(ConfigTables::Cost(ReadNote<int>(books, "gunLevel")) * count, least); };
		switch(day) {
			case 0: return Books::Rewards({{Books::COINS, 20'000}, {Books::DIAMONDS, 60}});
			case 1: return Books::Rewards({{Books::COINS, shots(50, 50'000)}, {Books::LASER1, 1}, {Books::FREEZE, 5}, {Books::LOCK, 5}});
			default: return Books::Rewards({{Books::COINS, shots(100, 100'000)}, {Books::DIAMONDS, 100}, {Books::LASER2, 1}});
		}
	}
}

// For players who began here as newcomers.
ANSWER("game_get_new_user_3day_gift_info")
{
	DailyGifts gifts = ReadNote<DailyGifts>(books, "threeDays");
	bool isToday = gifts.IsTakenToday(Now());
	if(!books.notes.Has("newcomer") || (gifts.taken >= DAYS && !isToday))
		return Reply({{"code", 1}});
	Reply({{"show_type", 0}, {"reward_day", isToday ? gifts.taken - 1 : gifts.taken}, {"today_state", int(isToday)}});
}

ANSWER("game_get_new_user_3day_gift_reward")
{
	DailyGifts gifts = ReadNote<DailyGifts>(books, "threeDays");
	if(!books.notes.Has("newcomer") || gifts.taken >= DAYS || gifts.IsTakenToday(Now()))
		return Reply({{"code", 1}});
	Json answer{{"rewards", GiftOf(books, gifts.taken)}};
	DailyGifts::Take(books, "threeDays", Now(), answer);
	Reply(answer);
}

ANSWER("game_get_new_user_3day_gift_leds")
{
	constexpr const char *NAMES[] = {"Coral", "Momo", "Captain Lin", "Pearl", "Jonas", "Suki", "Old Sailor", "Bruno"};
	constexpr int COINS[] = {2, 5, 10};
	Json lines = Json::Array();
	for(const char *name : NAMES)
		lines.Append({{"show_type", 1 + Random::Range(0, 2)}, {"user_name", name},
			{"reward_name", std::to_string(COINS[Random::Range(0, 3)]) + "万金币"}});
	Reply({{"msgs", lines}});
}
}
