/*
 * Shows the week's pigs and breaks one on request. Both answers settle the missions first, since
 * the pigs and hammers are saved as a part of them.
 */
#include "Missions.h"
#include "sandbox/Answer.h"

namespace Rivu {
ANSWER("hall_lucky_piggy_get_info")
{
	const LuckyPigs pigs = MissionProgress::Settle(server).pigs;
	// 0 on the day of the hammers, which is sent as -1. Two days before, the time is the rest of
	// today and one full day.
	const int days = LuckyPigs::SMASH_DAY - ServerDay::Weekday(Now());
	auto rowToJson = [](const PigRow &row) { return Json{{"_list", row.prizes}, {"_rewards", Json::Array()}}; };

	Reply({{"info",
		{
			{"smash_day_ttl", days ? ServerDay::SecondsLeft(Now()) + (days - 1) * ServerDay::DAY_SECONDS : -1},
			{"week_ttl", ServerDay::WeekSecondsLeft(Now())},
			{"gold_hammer_count", pigs.gold.hammers},
			{"silver_hammer_count", pigs.silver.hammers},
			{"gold_piggy_info", rowToJson(pigs.gold)},
			{"silver_piggy_info", rowToJson(pigs.silver)},
		}}});
}

ANSWER("hall_lucky_piggy_get_reward")
{
	enum { EMPTY = 1, REFUSED = 2 };
	MissionProgress missions = MissionProgress::Settle(server);
	const int pigId = params.At("reward_id").As<int>();
	const LuckyPigs::Color color = params.At("piggy_type").As<int>() == LuckyPigs::GOLD ? LuckyPigs::GOLD : LuckyPigs::SILVER;
	Json answer{{"reward_id", pigId}, {"piggy_type", color}, {"rewards", Json::Array()}};

	if(ServerDay::Weekday(Now()) != LuckyPigs::SMASH_DAY || !missions.pigs.RowOf(color).CanBreak(pigId - 1)) {
		answer.Set("code", int(REFUSED));
		return Reply(answer);
	}

	const int64_t coins = missions.pigs.Break(account, color, pigId - 1);
	// Saved for an empty pig, too: its hammer is used up.
	account.Write(Saved::MISSIONS, missions);
	// An empty pig has a code of its own, so the client can tell it from a refusal.
	answer.Set("code", coins ? 0 : int(EMPTY));
	if(coins)
		answer.Set("rewards", Account::Rewards({{CurrencyId::COINS, coins}}));
	account.Add(CurrencyId::COINS, coins);
	Reply(answer);
}
}
