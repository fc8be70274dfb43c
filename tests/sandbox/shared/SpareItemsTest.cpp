/*
 * Checks which items a player can no longer use, and that those are exchanged for diamonds while
 * useful ones are kept. The fixture starts with a player who owns everything, so each test takes
 * away just what it needs to make a piece useful again. What SpareItems says about an item is
 * compared with what the server's exchange really does to the bag and the diamonds.
 */
#include "sandbox/shared/SpareItems.h"

#include "client/tables/Items.h"
#include "client/tables/Weapons.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/Wings.h"
#include "tests/sandbox/GameTables.h"

using namespace std;
using namespace Rivu;

namespace {
// A player who owns every permanent item, at its highest level.
struct SpareItemsTest : GameTables {
	SpareItemsTest()
	{
		vector<int> skins;
		for(int cannon : Config::paotais.rows.Keys())
			skins.push_back(cannon);
		account.Write(Saved::SKINS, skins);
		account.Write(Saved::GROWN_CANNONS, {{"109", 1}});

		// Counts through the ids, so all relics have to lie between these two without a gap.
		for(int relic = ItemId::RELIC_BELL; relic <= ItemId::RELIC_WING; ++relic)
			account.Write(Relics::SavedLevel(relic), Relics::HIGHEST_LEVEL);
		for(int item : Config::items.rows.Keys()) {
			if(const optional<int> wings = Wings::WingsInBox(item))
				account.Set(*wings, Wings::PERMANENT_HOURS);
		}
	}

	// Exchanges these pieces, and returns the diamonds that they bring.
	int64_t Recycle(int itemId, int count)
	{
		// Only the difference counts, so a refused exchange returns 0.
		int64_t before = account.Count(CurrencyId::DIAMONDS);
		server->Ask("item_fish", "recycle", {{"itemId", ItemId::ToServer(itemId)}, {"count", count}});
		return account.Count(CurrencyId::DIAMONDS) - before;
	}

	// The server has to be declared before the account, because members are initialized in this
	// order and the reference points into the server.
	Obj<Sandbox> server = New<Sandbox>("", [](Json) {});
	Account &account = server->account;
};
}

// Consumable items always have a use. All others in the bag can be exchanged, and no prize brings another one.
TEST_F(SpareItemsTest, NothingStaysInABagThatHasNoUse)
{
	const set<Text> CONSUMED{"buy", "give", "sell", "combo", "resolve", "torpedo", "jiguangbaoxiang1", "jiguangbaoxiang2",
		"jiguangbaoxiang3", "jiguangbaoxiang4", "caiquan", "alisuipian", "nezhasuipian", "zhubajiesuipian", "sunwukongsuipian"};
	int exchanged = 0;

	for(int id : Config::items.rows.Keys()) {
		Obj<Config::Item> item = Config::GetItem(id);
		// Cannons are checked whatever their actions are. Other items are passed over if they have
		// no action or if their first one consumes them.
		if(!Config::CheckPaotai(id) && (item->actions.IsEmpty() || CONSUMED.contains(item->actions.At(0))))
			continue;

		const int itemId = id;
		EXPECT_TRUE(SpareItems::WouldBeSpare(account, itemId)) << id << " does nothing for who has all";
		// Two spare items next to 5 diamonds have to melt into a single entry. Its count must be
		// those 5 plus what the exchange pays for two such items.
		const Json prize = SpareItems::UsefulRewards(account, {{CurrencyId::DIAMONDS, 5}, {itemId, 2}});
		ASSERT_EQ(prize.Size(), 1) << id;
		account.Set(itemId, 2);
		EXPECT_EQ(Recycle(id, 2) + 5, prize.At(0).At("count").As<int64_t>()) << id;
		EXPECT_EQ(account.Count(itemId), 0) << id;
		++exchanged;
	}

	EXPECT_GT(exchanged, 15);
}

TEST_F(SpareItemsTest, UsefulItemsStayInTheBag)
{
	// Takes back what the fixture gave, so that pieces for cannons are of use again.
	account.Write(Saved::SKINS, vector<int>{1});
	account.Write(Saved::GROWN_CANNONS, Json::Object());
	for(auto [item, useful] : {pair(ItemId::DRAGON_BATTERY, 1), {ItemId::GUARDIAN_CORE, 5}, {ItemId::LASER1, 8}}) {
		account.Set(item, 8);
		EXPECT_EQ(SpareItems::SpareCount(account, item), 8 - useful) << item;
		// Asks for one piece more than can be spared. Of 8 guardian cores 5 are useful and 3
		// spare, so a request for 4 must bring nothing at all, not a part.
		EXPECT_EQ(Recycle(item, 9 - useful), 0) << item;
	}
}

TEST_F(SpareItemsTest, APieceOfARelicComesWhileItIsOfUse)
{
	constexpr int BELL = ItemId::RELIC_BELL, CARD = ItemId::LASER1;
	// Level, pieces in the bag and the item that should come. The bell gives way to the card at 4
	// pieces on level 0, at 3 on level 1, and at once on level 2.
	for(auto [level, pieces, next] : {tuple{0, 0, BELL}, {0, 3, BELL}, {0, 4, CARD}, {1, 2, BELL}, {1, 3, CARD}, {2, 0, CARD}}) {
		account.Write(Relics::SavedLevel(BELL), level);
		account.Set(ItemId::RELIC_BELL, pieces);
		EXPECT_EQ(SpareItems::RelicOrLaser(account, BELL), next) << level << ", " << pieces;
	}
}
