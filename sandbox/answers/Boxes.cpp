// Items of the bag that are opened or built in: chests with lasers, boxes with wings, cannons, and the core that makes one grow.
#include "Answer.h"
#include "FishKind.h"
#include "ReadNote.h"
#include "TableServer.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// Skins by item.
	const map<int, int> CANNONS{{ItemId::DRAGON_BATTERY, 108}, {ItemId::LASER_BATTERY, 113}, {ItemId::CAISHENPAO, 111}};

	// The level of each rare cannon.
	constexpr const char *GROWN = "rareGuns";
	// The price of a level, in pieces of the item that is charged for it.
	constexpr int CORES = 5;

	// Looks in two places: the skins in the "guns" note and, for the three cannons of the map, the
	// bag. Another gun counts through the note alone.
	bool Owns(const Account &account, int gun)
	{
		// A cannon in the bag counts as owned.
		static const map<int, int> items{{109, ItemId::GUARDIAN}, {110, ItemId::HORNET}, {111, ItemId::CAISHENPAO}};
		vector<int> guns = ReadNote<vector<int>>(account, "guns");
		return ranges::find(guns, gun) != guns.end() || (items.contains(gun) && account.Count(Account::Item(items.at(gun))));
	}
}

// The God of Wealth leaves his cannon to the player who catches him.
[[maybe_unused]] static const bool isListening = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
	// Someone else's catch brings nothing, nor does a catch by a player who has skin 111 in either
	// place that Owns looks at, so the cannon doesn't come twice.
	if(caught.kind != FishKind::GOD_OF_WEALTH || !caught.isOwn || Owns(server.account, CANNONS.at(ItemId::CAISHENPAO)))
		return;
	server.account.Add(Account::CAISHENPAO, 1);
	caught.items.Append({{"itemId", ItemId::CAISHENPAO}, {"count", 1}});
});

ANSWER("game_user_laser_box")
{
	constexpr int64_t COINS = 20'000;
	// The kind counts from 0 at LASERBOX1 and is also the offset from LASER1 below, so both rows
	// of ids have to run in the same order.
	int chest = params.At("itemId").As<int>(), kind = chest - ItemId::LASERBOX1;
	// The range is tested before the charge, so an id outside the four chests costs nothing.
	if(chest < ItemId::LASERBOX1 || chest > ItemId::LASERBOX4 || !account.Charge(Account::Item(chest), 1))
		return Reply({{"gameId", HALL_GAME}, {"code", 1}});
	// The base of the coins grows with the kind: kind 2 starts from 60,000. Two laser cards come
	// with them.
	Json reward = Account::Rewards({{Account::COINS, Worth::ScaledGift(account, COINS * (kind + 1))},
		{Account::Item(Worth::LaserCardFor(account, ItemId::LASER1 + kind)), 2}});
	account.AddRewards(reward);
	Reply({{"gameId", HALL_GAME}, {"userId", USER}, {"boxType", params.At("boxType")}, {"reward", reward}});
}

ANSWER("game_use_wing_box")
{
	// This id arrives with ItemId::SERVER added, unlike that of the laser chests, so it is taken
	// off before any lookup.
	int box = params.At("itemId").As<int>() - ItemId::SERVER;
	// A box without wings yields 0 here and is refused before anything is charged.
	if(!Wings::WingsInBox(box) || !account.Charge(Account::Item(box), 1))
		return Reply({{"code", 1}});
	Json reward = Account::Rewards({{Account::Item(Wings::WingsInBox(box)), Wings::PERMANENT_HOURS}});
	account.AddRewards(reward);
	Reply({{"reward", reward}});
}

ANSWER("game_batteryItemUse")
{
	enum { DONE, MISSING, OWNED };
	int item = params.At("itemId").As<int>() - ItemId::SERVER;
	auto cannon = CANNONS.find(item);
	vector<int> guns = ReadNote<vector<int>>(account, "guns");
	// The charge comes last, so an item that is no cannon, or one whose skin is owned already,
	// stays in the bag.
	int code = cannon == CANNONS.end()                     ? MISSING
		: ranges::find(guns, cannon->second) != guns.end() ? OWNED
		: account.Charge(Account::Item(item), 1)
		? DONE
		: MISSING;
	if(code == DONE) {
		// The note keeps skins, not item ids: DRAGON_BATTERY adds 108.
		guns.push_back(cannon->second);
		account.notes.Set("guns", guns);
	}
	Reply({{"userId", USER}, {"code", code}});
}

ANSWER("game_deal_new_battery_level_up")
{
	enum { DONE, NO_CANNON, HIGHEST, TOO_FEW = 4 };
	int gun = params.At("rareGunId").As<int>();
	Json grown = ReadNote(account, GROWN, Json::Object());
	// Owning and level are checked before the charge. A cannon can grow once: its entry in the
	// note turns the next request into HIGHEST.
	int code = !Owns(account, gun)  ? NO_CANNON
		: grown.Has(to_string(gun)) ? HIGHEST
		: account.Charge(Account::Item(params.At("itemId").As<int>()), CORES)
		? DONE
		: TOO_FEW;
	if(code == DONE) {
		grown.Set(to_string(gun), 1);
		account.notes.Set(GROWN, grown);
	}
	Reply({{"userId", USER}, {"rareGunId", gun}, {"code", code}});
}
}
