// Who has caught a boss, hit a great win at a machine or broken into the pigs' pool is heard of everywhere.
#include "News.h"

#include "Books.h"
#include "FishBook.h"
#include "Spins.h"
#include "TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int BOSS = 5, PIG = 1509, WEALTH = 1512;
	// What such a show takes.
	constexpr double A_SHOW = 25, A_WIN = 8;

	[[maybe_unused]] const bool isWitness = TableServer::Tells([](Sandbox &server, TableServer::Caught &caught) {
		TableServer &table = server.At<TableServer>();
		if(table.isQuiet || FishBook::Type(caught.kind) != BOSS || caught.kind == PIG)
			return;
		const Text name = table.NameOf(caught.seatId);
		if(caught.kind == WEALTH)
			return News::Tell(server, "fortune_king_led", {{"userName", name}, {"chip", caught.win}}, A_SHOW);
		Json gain{{"chip", caught.win}};
		for(const Json &item : caught.items.Items())
			if(int id = item.At("itemId").As<int>(); id > 100)
				gain.Set(Books::Item(id), item.At("count"));
		News::Tell(server, "killboss", {{"name", name}, {"fishId", caught.kind}, {"gain", gain}}, A_SHOW);
	});
}

SPUN
{
	constexpr int64_t GREAT = 50, HUGE_ONE = 100;
	static int told = 0;
	if(spun.bet < 1 || spun.won < spun.bet * GREAT)
		return;
	bool isHuge = spun.won >= spun.bet * HUGE_ONE;
	News::Tell(server, isHuge ? "spin_total_bet_100" : "spin_total_bet_50", {{"led_id", to_string(++told)}, {"userId", Books::USER}, {"gameId", spun.gameId}, {"name", server.books.notes.At("name")},
		{"reward_bet", spun.won / spun.bet}, {"chip", spun.won}}, A_WIN);
}
}
