// The daily gift for players who allow notifications.
#include "Random.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Worth.h"

namespace Rivu {
namespace {
	constexpr int64_t LEAST_DIAMONDS = 5, MOST_DIAMONDS = 12;
	int64_t LeastCoins(const Account &account) { return Worth::GiftOfShots(account, 10, 3000); }
	int64_t MostCoins(const Account &account) { return Worth::GiftOfShots(account, 20, 5000); }

	constexpr const char *NOTE = "pushGift";
	// Without a note the gift counts as open; only a stored 0 closes it.
	bool IsOpen(const Account &account) { return !account.notes.Has("pushOpen") || account.notes.At("pushOpen").As<int>(); }
}

RED_DOT("push_gift") { return IsOpen(account) && !ServerDay::WasDoneToday(account, now, NOTE); }

PREPARE("game_data")
{
	// Writes the default out as well: an account that has never chosen gets a 1 here.
	server.account.notes.Set("pushOpen", int(IsOpen(server.account)));
	server.account.notes.Set("pushTaken", int(ServerDay::WasDoneToday(server.account, server.Now(), NOTE)));
}

ANSWER("game_set_push_notification")
{
	account.notes.Set("pushOpen", params.At("open").As<int>());
	Reply(Json::Object());
}

ANSWER("game_push_gift_info")
{
	Reply({{"res", {{"reward_desc", {{LeastCoins(account), MostCoins(account)}, {LEAST_DIAMONDS, MOST_DIAMONDS}}}}}});
}

ANSWER("game_get_push_gift_reward")
{
	if(!IsOpen(account) || ServerDay::WasDoneToday(account, Now(), NOTE))
		return Reply({{"code", 1}});
	// Noted before the gift is paid, so another request on the same day is refused above.
	account.notes.Set(NOTE, ServerDay::DayNumber(Now()));
	// Round numbers.
	constexpr int STEPS = 4;
	// The span from least to most is cut into four: with 3000 and 5000 a step is 500, and two
	// steps give 4000. Dividing first drops the remainder, so four steps never go beyond the most.
	int64_t least = LeastCoins(account), coins = least + (MostCoins(account) - least) / STEPS * Random::Range(0, STEPS + 1);
	Json res{{"rewards",
		Account::Rewards({{Account::COINS, coins}, {Account::DIAMONDS, Random::Range(int(LEAST_DIAMONDS), int(MOST_DIAMONDS) + 1)}})}};
	Relics::PayRewards(account, res);
	Reply({{"res", res}});
}
}
