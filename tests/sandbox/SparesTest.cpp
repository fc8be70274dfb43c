/*
 * Plays as somebody who owns all guns, relics and wings, and checks which things in the bag count
 * as spare and what their exchange pays. The fixture fills the notes and the bag before each test.
 * Ask then sends one bag request and returns the change in diamonds, which the tests compare with
 * what Spares computes by itself.
 */
#include "Spares.h"

#include "ConfigTables.h"
#include "Files.h"
#include "Items.h"
#include "Relics.h"
#include "Weapons.h"
#include "Wings.h"

using namespace std;
using namespace Rivu;

namespace {
// A player who owns every permanent item, at its highest level.
struct SparesTest : testing::Test {
	SparesTest()
	{
		Paths::SetPackaged(Paths::Root() + "content/");
		Config::Init();
		vector<int> guns;
		for(int32_t cannon : Config::paotais.rows.Keys())
			guns.push_back(cannon);
		books.notes.Set("guns", guns);
		books.notes.Set("rareGuns", {{"109", 1}});
		for(int relic = ItemId::RELIC_BELL; relic <= ItemId::RELIC_WING; ++relic)
			books.notes.Set("artifact" + to_string(relic), Relics::HIGHEST);
		for(int32_t item : Config::items.rows.Keys())
			if(int wings = Wings::In(item))
				books.Set(Books::Item(wings), Wings::FOR_EVER);
	}
	int64_t Ask(const char *action, Json params = Json::Object())
	{
		int64_t before = books.Count(Books::DIAMONDS);
		params.Set("action", action);
		server->OnRequest({{"cmd", "item_fish"}, {"params", params}});
		return books.Count(Books::DIAMONDS) - before;
	}

	// Has to stay above books, because members are initialised in this order and books refers into
	// the server.
	Obj<Sandbox> server = New<Sandbox>("", [](Json) {});
	Books &books = server->books;
};
}

// Consumable items always have a use. All others in the bag can be exchanged, and no prize brings another one.
TEST_F(SparesTest, NothingStaysInABagThatHasNoUse)
{
	const set<Text> CONSUMED{"buy", "give", "sell", "combo", "resolve", "torpedo", "jiguangbaoxiang1", "jiguangbaoxiang2",
		"jiguangbaoxiang3", "jiguangbaoxiang4", "caiquan", "alisuipian", "nezhasuipian", "zhubajiesuipian", "sunwukongsuipian"};
	int exchanged = 0;
	for(int32_t id : Config::items.rows.Keys()) {
		Obj<Config::Item> item = Config::GetItem(id);
		// An id that passes CheckPaotai is tested whatever its actions are. Other items are
		// skipped if they have no action or their first one is in CONSUMED.
		if(!Config::CheckPaotai(id) && (!item->actions.Size() || CONSUMED.contains(item->actions.At(0))))
			continue;
		const Text thing = Books::Item(id);
		EXPECT_TRUE(Spares::Has(books, thing)) << id << " does nothing for who has all";
		const Json prize = Spares::Prizes(books, {{Books::DIAMONDS, 5}, {thing, 2}});
		ASSERT_EQ(prize.Size(), 1) << id;
		books.Set(thing, 2);
		// The 5 diamonds were only in the prize, never in the account. If two spares bring 6, the
		// prize says 11 and Ask returns 6.
		EXPECT_EQ(Ask("recycle", {{"itemId", id + ItemId::SERVER}, {"count", 2}}) + 5, prize.At(0).At("count").As<int64_t>()) << id;
		EXPECT_EQ(books.Count(thing), 0) << id;
		++exchanged;
	}
	// Without this the test would also pass if the filter above skipped every item.
	EXPECT_GT(exchanged, 15);
}

TEST_F(SparesTest, WhatHeCanStillUseIsNotTakenFromHim)
{
	books.notes.Set("guns", vector<int>{1});
	books.notes.Set("rareGuns", Json::Object());
	for(auto [item, useful] : {pair(ItemId::DRAGON_BATTERY, 1), {ItemId::GUARDIAN_CORE, 5}, {ItemId::LASER1, 8}}) {
		books.Set(Books::Item(item), 8);
		EXPECT_EQ(Spares::Of(books, item), 8 - useful) << item;
		// Asks for one more than is spare, so 8, 4 and 1 of them. Such a request must pay nothing
		// at all, not just the part that is spare.
		EXPECT_EQ(Ask("recycle", {{"itemId", item + ItemId::SERVER}, {"count", 9 - useful}}), 0) << item;
	}
}
