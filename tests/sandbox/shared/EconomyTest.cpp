/*
 * Checks two limits of the sandbox's economy by playing them through. The first test buys the
 * products with a weak cannon, raises the cannon, and compares what the same purchases bring at
 * once, after half a day and after a day. BuyEachProduct makes that repeatable by restoring the
 * account after each purchase. The second test shoots thousands of times with a weak cannon on an
 * account that owns a strong one, and limits what coins and laser cards together may gain.
 */
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/WeaponCards.h"

#include "client/core/CannonLevel.h"
#include "client/core/FishKind.h"
#include "client/core/RoomKind.h"
#include "client/player/Me.h"
#include "client/tables/Products.h"
#include "engine/core/DateTime.h"
#include "sandbox/table/TableServer.h"
#include "tests/sandbox/GameTables.h"
#include "tests/sandbox/table/Shots.h"

using namespace std;
using namespace Rivu;

namespace {
struct EconomyTest : GameTables {
	EconomyTest() { server.account.Write(Saved::BEST_CANNON, CannonLevel::X1000); }

	struct Bought {
		int64_t coins, cardValue;
	};

	// What each product that costs coupons holds at present. The account stays as it is.
	map<Text, Bought> BuyEachProduct()
	{
		map<Text, Bought> bought;
		// Asked before the copy is taken, so whatever these requests save survives the restoring
		// below.
		for(const char *look : {"get_gift_store_shelves", "weapon_privilege"})
			server.Ask("game", look);
		const Text before = account.SavedValues().Dump();
		for(const Text &id : Config::products.rows.Keys()) {
			account.Set(CurrencyId::COUPONS, 10'000);
			const int64_t coins = account.Coins();
			// Starts from no lasers, so the count after the purchase is what the product held.
			account.Set(ItemId::LASER1, 0);
			server.Ask("store_fish", "buy", {{"prodId", id}});
			const int lasers = int(account.Count(ItemId::LASER1));
			account.Set(ItemId::LASER1, 0);
			// Products that bring no coins are left out. Braces are evaluated from left to right,
			// so the coins are compared before Spend can change them.
			if(account.Coins() > coins)
				bought[id] = {account.Coins() - coins, lasers ? WeaponCards::Spend(account, ItemId::LASER1, lasers) : 0};
			account.ReplaceSavedValues(Json::ParseObject(before));
		}
		return bought;
	}

	Sandbox server{"", [](const Json &) {}};
	Account &account = server.account;
};
}

TEST_F(EconomyTest, NothingThatMoneyBuysIsWorthMoreAnHourLater)
{
	// Purchases are computed for X1000 at least, so they grow by this much from X100 to X4000.
	constexpr int GROWTH = 4;
	account.Write(Saved::BEST_CANNON, CannonLevel::X100);
	server.Ask("bind_user", "");
	const auto early = BuyEachProduct();
	// Without products that hold lasers, the comparison of card values below would only compare
	// zeros.
	EXPECT_GT(ranges::count_if(early, [](const auto &entry) { return entry.second.cardValue > 0; }), 3);
	Economy::SetBestCannon(account, CannonLevel::X4000);

	// Includes a new day, and a player who logs in again.
	const double opened = Sandbox::StartTime();
	for(int hours : {0, 12, 24}) {
		// Counted from the first start time, so the steps do not add up: the last one is 24 hours,
		// not 36.
		Sandbox::SetStartTime(opened + double(hours * DateTime::HOUR_SECONDS));
		server.Update();
		server.Ask("bind_user", "");
		// Coins keep their old amount until a day has passed, while laser cards follow the new
		// cannon from hour 0.
		const int coinsGrowth = hours < 24 ? 1 : GROWTH;
		int sold = 0;
		for(const auto &[id, bought] : BuyEachProduct()) {
			if(!early.contains(id))
				continue;
			++sold;
			// For 1,000 coins early and 4,000 after a day, 4,000 / 1,000 / 4 gives 1. Half a
			// percent is left for rounding.
			EXPECT_NEAR(double(bought.coins) / double(early.at(id).coins) / coinsGrowth, 1, 0.005) << id << ", " << hours;
			EXPECT_EQ(bought.cardValue, early.at(id).cardValue * GROWTH)
				<< id << ", " << hours << ": a laser fires with the cannon that the player has by then";
		}
		EXPECT_GT(sold, 10);
	}
}

TEST_F(EconomyTest, AWeakCannonWinsNoCardsForTheStrongOne)
{
	constexpr int SHOTS = 10'000;
	constexpr unsigned SEED = 3;
	account.Write(Saved::BEST_CANNON, CannonLevel::X10000);
	TableServer &table = server.StartAnew<TableServer>(OWN_SEAT, SEED);
	table.SetQuiet(true);

	for(const char *track : {"gold_turtle_1", "boss_fire_dragon"}) {
		account.Write(Saved::GOLDEN_CATCHES, 0);
		account.Set(CurrencyId::COINS, 1'000'000'000);
		Account::Counts before = account.ItemCounts();
		int fish = 0;
		for(int shot = 0; shot < SHOTS; ++shot) {
			// Keeps to one fish until it is gone, and then sends the next group.
			if(!table.fishes.KindOf(fish))
				fish = table.fishes.SendGroup(track);
			Shoot(table, fish, CannonLevel::X100);
		}

		double won = double(account.Coins() - before[CurrencyId::COINS]);
		// Counts through the lasers, so their ids must follow one another.
		for(int card = ItemId::LASER1; card <= ItemId::LASER4; ++card)
			won += Economy::ValueOfItem(account, card, double(account.Count(card) - before[card]));
		EXPECT_LT(won, 3. * SHOTS * ConfigTables::WeaponCost(CannonLevel::X100)) << track << ": a single card is worth half of that";
		for(int itemId : {ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED})
			EXPECT_LE(account.Count(itemId) - before[itemId], 40) << track << " " << itemId;
	}
}
