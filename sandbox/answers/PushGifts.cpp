// The gift for those who let the game send them messages: one a day.
#include "Relics.h"
#include "RedDots.h"
#include "ServerDay.h"

namespace Rivu {
namespace {
	constexpr int64_t COINS = 3000, DIAMONDS = 10;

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

ANSWER("game_get_push_gift_reward")
{
	if(!IsOpen(books) || ServerDay::Has(books, Now(), NOTE))
		return Reply({{"code", 1}});
	books.notes.Set(NOTE, ServerDay::Number(Now()));
	Json res{{"rewards", Books::Rewards({{Books::COINS, COINS}, {Books::DIAMONDS, DIAMONDS}})}};
	Relics::Earn(books, res);
	Reply({{"res", res}});
}
}
