// The daily gift for players who allow notifications.
#include "Random.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Worth.h"

namespace Rivu {
namespace {
	constexpr int64_t LEAST_DIAMONDS = 5, MOST_DIAMONDS = 12;
	int64_t LeastCoins(const Books &books) { return Worth::Gift(books, 10, 3000); }
	int64_t MostCoins(const Books &books) { return Worth::Gift(books, 20, 5000); }

	constexpr const char *NOTE = "pushGift";
	bool IsOpen(const Books &books) { return !books.notes.Has("pushOpen") || books.notes.At("pushOpen").As<int>(); }
}

RED_DOT("push_gift") { return IsOpen(books) && !ServerDay::Has(books, now, NOTE); }

PREPARE("game_data")
{
	server.books.notes.Set("pushOpen", int(IsOpen(server.books)));
	server.books.notes.Set("pushTaken", int(ServerDay::Has(server.books, server.Now(), NOTE)));
}

ANSWER("game_set_push_notification")
{
	books.notes.Set("pushOpen", params.At("open").As<int>());
	Reply(Json::Object());
}

ANSWER("game_push_gift_info")
{
	Reply({{"res", {{"reward_desc", {{LeastCoins(books), MostCoins(books)}, {LEAST_DIAMONDS, MOST_DIAMONDS}}}}}});
}

ANSWER("game_get_push_gift_reward")
{
	if(!IsOpen(books) || ServerDay::Has(books, Now(), NOTE))
		return Reply({{"code", 1}});
	books.notes.Set(NOTE, ServerDay::Number(Now()));
	// Round numbers.
	constexpr int STEPS = 4;
	int64_t least = LeastCoins(books), coins = least + (MostCoins(books) - least) / STEPS * Random::Range(0, STEPS + 1);
	Json res{{"rewards",
		Books::Rewards({{Books::COINS, coins}, {Books::DIAMONDS, Random::Range(int(LEAST_DIAMONDS), int(MOST_DIAMONDS) + 1)}})}};
	Relics::Earn(books, res);
	Reply({{"res", res}});
}
}
