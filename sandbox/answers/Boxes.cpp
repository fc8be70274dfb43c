// What lies in the bag to be opened or built in: chests with lasers, boxes with wings, cannons, and the core that makes one grow.
#include "Answer.h"
#include "Noted.h"
#include "TableServer.h"
#include "Wings.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int SERVER = 10000, FIRST_CHEST = 3516, LAST_CHEST = 3519, FIRST_LASER = 3106;
	constexpr int64_t FOR_EVER = 999'999;

	// By their numbers in the game's table.
	const map<int, int> CANNONS{{3123, 108}, {3129, 113}, {3550, 111}};

	// What a rare cannon has grown to, once for each.
	constexpr const char *GROWN = "rareGuns";
	constexpr int CORES = 5;

	bool Owns(const Books &books, int gun)
	{
		// Those that lie in the bag are his, too.
		static const map<int, int> items{{109, 3543}, {110, 3544}, {111, 3550}};
		vector<int> guns = Noted<vector<int>>(books, "guns");
		return ranges::find(guns, gun) != guns.end() || (items.contains(gun) && books.Count(Books::Item(items.at(gun))));
	}
}

// The God of Wealth leaves his cannon to who catches him.
[[maybe_unused]] static const bool isWitness = TableServer::Tells([](Sandbox &server, TableServer::Caught &caught) {
	constexpr int WEALTH = 1512, HIS_CANNON = 3550;
	if(caught.kind != WEALTH || caught.seatId != server.At<TableServer>().OwnSeat() || Owns(server.books, CANNONS.at(HIS_CANNON)))
		return;
	server.books.Add(Books::Item(HIS_CANNON), 1);
	caught.items.Append({{"itemId", HIS_CANNON}, {"count", 1}});
});

ANSWER("game_user_laser_box")
{
	constexpr int64_t COINS = 20'000;
	int chest = params.At("itemId").As<int>(), kind = chest - FIRST_CHEST;
	if(chest < FIRST_CHEST || chest > LAST_CHEST || !books.Pay(Books::Item(chest), 1))
		return Reply({{"gameId", 9999}, {"code", 1}});
	Json reward = Json::Array({{{"name", Books::COINS}, {"count", COINS * (kind + 1)}}, {{"name", Books::Item(FIRST_LASER + kind)}, {"count", 2}}});
	books.Earn(reward);
	Reply({{"gameId", 9999}, {"userId", USER}, {"boxType", params.At("boxType")}, {"reward", reward}});
}

ANSWER("game_use_wing_box")
{
	int box = params.At("itemId").As<int>() - SERVER;
	bool isOpened = Wings::In(box) && books.Pay(Books::Item(box), 1);
	if(isOpened)
		books.Add(Books::Item(Wings::In(box)), FOR_EVER);
	Reply({{"code", int(!isOpened)}});
}

ANSWER("game_batteryItemUse")
{
	enum { DONE, MISSING, OWNED };
	int item = params.At("itemId").As<int>() - SERVER;
	auto cannon = CANNONS.find(item);
	vector<int> guns = Noted<vector<int>>(books, "guns");
	int code = cannon == CANNONS.end() ? MISSING : ranges::find(guns, cannon->second) != guns.end() ? OWNED : books.Pay(Books::Item(item), 1) ? DONE : MISSING;
	if(code == DONE) {
		guns.push_back(cannon->second);
		books.notes.Set("guns", guns);
	}
	Reply({{"gameId", 28}, {"userId", USER}, {"code", code}});
}

ANSWER("game_deal_new_battery_level_up")
{
	enum { DONE, NO_CANNON, HIGHEST, TOO_FEW = 4 };
	int gun = params.At("rareGunId").As<int>();
	Json grown = books.notes.Has(GROWN) ? books.notes.At(GROWN) : Json::Object();
	int code = !Owns(books, gun) ? NO_CANNON : grown.Has(to_string(gun)) ? HIGHEST : books.Pay(Books::Item(params.At("itemId").As<int>()), CORES) ? DONE : TOO_FEW;
	if(code == DONE) {
		grown.Set(to_string(gun), 1);
		books.notes.Set(GROWN, grown);
	}
	Reply({{"gameId", 28}, {"userId", USER}, {"rareGunId", gun}, {"code", code}});
}
}
