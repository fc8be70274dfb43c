// Gifts for a new player, one on each of three days.
#include "DailyGifts.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "sandbox/Answer.h"
#include "sandbox/shared/Economy.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int DAYS = 3;
	const SavedValue<DailyGifts> THREE_DAY_GIFTS{"threeDayGifts"};

	// The gift of a day, counted from 0. Its coins last for some shots of the player's best cannon.
	Json GiftOf(const Account &account, int day)
	{
		auto shots = [&](int count, int64_t minCoins) { return max(Economy::ShotCost(account) * count, minCoins); };
		switch(day) {
			case 0: return Account::Rewards({{CurrencyId::COINS, 20'000}, {CurrencyId::DIAMONDS, 60}});
			case 1:
				return Account::Rewards({{CurrencyId::COINS, shots(50, 50'000)}, {ItemId::LASER1, 1}, {ItemId::FREEZE, 5},
					{ItemId::LOCK, 5}});
			default: return Account::Rewards({{CurrencyId::COINS, shots(100, 100'000)}, {CurrencyId::DIAMONDS, 100}, {ItemId::LASER2, 1}});
		}
	}
}

ANSWER("game_get_new_user_3day_gift_info")
{
	const DailyGifts gifts = account.Read(THREE_DAY_GIFTS);
	const bool isClaimedToday = gifts.IsClaimedToday(Now());
	// For players who began here as newcomers.
	if(!account.IsNewcomer() || (gifts.claimedCount >= DAYS && !isClaimedToday))
		return Refuse();
	Reply({{"show_type", 0}, {"reward_day", isClaimedToday ? gifts.claimedCount - 1 : gifts.claimedCount},
		{"today_state", int(isClaimedToday)}});
}

ANSWER("game_get_new_user_3day_gift_reward")
{
	const DailyGifts gifts = account.Read(THREE_DAY_GIFTS);
	if(!account.IsNewcomer() || gifts.claimedCount >= DAYS || gifts.IsClaimedToday(Now()))
		return Refuse();
	Json answer{{"rewards", GiftOf(account, gifts.claimedCount)}};
	DailyGifts::Claim(account, THREE_DAY_GIFTS, Now(), answer);
	Reply(answer);
}

ANSWER("game_get_new_user_3day_gift_leds")
{
	constexpr const char *NAMES[] = {"Coral", "Momo", "Captain Lin", "Pearl", "Jonas", "Suki", "Old Sailor", "Bruno"};
	// The sums that the news lines tell of, in tens of thousands.
	constexpr int COINS[] = {2, 5, 10};

	Json lines = Json::Array();
	for(const char *name : NAMES) {
		lines.Append({
			{"show_type", 1 + Random::Range(0, 2)},
			{"user_name", name},
			{"reward_name", Texts::Format("{0}万金币", {COINS[Random::Range(0, 3)]})},
		});
	}

	Reply({{"msgs", lines}});
}
}
