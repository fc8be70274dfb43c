/*
 * Plays treasure races at a prepared table: one that the player or a neighbour wins, one cut short
 * by a change of table, and one without a winner. The first test lets the sandbox server run the
 * race and counts catches there, while the others send cmptt_task messages straight to the client.
 * Each then checks when the panel and the show of the win come and go.
 */
#include "sandbox/table/TreasureRace.h"
#include "client/core/EventCenter.h"
#include "client/core/FishKind.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/tasks/TreasureBanners.h"
#include "client/fish/tasks/TreasureTaskPanel.h"
#include "sandbox/account/TestSettings.h"
#include "tests/client/fish/table/PreparedTable.h"

using namespace std;
using namespace Rivu;

using TreasureRaceTest = PreparedTable;

TEST_F(TreasureRaceTest, TheTreasureGoesToWhoeverHasCaughtAllFirst)
{
	// Seat 1 is the player's, so three rounds cover each sort of prize. In the fourth, seat 3 wins
	// and the account must stay as it was.
	for(auto [winner, prize] : {pair{1, "chip"}, {1, "dmd"}, {1, "items"}, {3, "chip"}}) {
		SCOPED_TRACE(prize);
		server->account.Write(TestSettings::RACE_PRIZE, prize);
		SitWith(TestSettings::SECONDS_TO_RACE, 1);

		// The server's account gets the prize at once, the client's figures only when the box has
		// opened. Comparing both tuples tells the two moments apart.
		auto things = [&] { return tuple(Coins(), server->account.Count(CurrencyId::DIAMONDS), server->account.Count(ItemId::LOCK)); };
		auto seen = [] {
			return tuple(HandlerPlayerProperty::gold(), HandlerPlayerProperty::diamond(),
				HandlerPlayerProperty::GetItemCount(ItemId::LOCK));
		};

		auto before = things();
		App::Run(11);
		Ref<TreasureTaskPanel> panel = FindAny<TreasureTaskPanel>();
		ASSERT_TRUE(panel);

		for(int kind = FishKind::BLUEFIN; kind <= FishKind::SEA_TURTLE; ++kind) {
			for(int i = 0; i < 12; ++i)
				server->Feature<TreasureRace>().CountCatch(winner, kind);
		}
		App::Run(1);

		EXPECT_EQ(things() != before, winner == 1);
		ASSERT_TRUE(FindAny<TreasureWin>());
		if(winner == 1 && Text(prize) == "chip")
			EXPECT_EQ(panel->contents.At(0)->Find("count")->Get<LabelBase>()->text, Numbers::Format(Coins() - get<0>(before)));
		EXPECT_EQ(seen(), before) << "until it has come out of the box";

		App::Run(9);
		EXPECT_EQ(seen(), things());
		App::Run(6);
		// The reference was taken before the win, and turns false once the panel is destroyed.
		EXPECT_FALSE(panel);
		EXPECT_FALSE(FindAny<TreasureWin>());
	}
}

TEST_F(TreasureRaceTest, NothingOfARaceComesAlongToAnotherTable)
{
	const Json won{
		{"action", "finish"}, {"reward", {{"chip", 500}}}, {"ranks", {{"1", {{"uid", Account::USER_ID}, {"catch", Json::Object()}}}}}};
	for(const bool isMiddleTaken : {false, true}) {
		SCOPED_TRACE(isMiddleTaken);
		Receive("cmptt_task", {{"action", "ready"}, {"taskId", 1}});
		Receive("cmptt_task", {{"action", "start"}, {"taskId", 1}, {"timeLong", 60}});
		App::Run(1);
		ASSERT_TRUE(FindAny<TreasureTaskPanel>());
		Ref<Node> show = NewNode("show", FindByTag("View"));
		if(isMiddleTaken)
			TableStage::EnterMiddle(show);
		Receive("cmptt_task", won);
		App::Run(1);
		EXPECT_EQ(bool(FindAny<TreasureWin>()), !isMiddleTaken);

		// The message has to come while the middle is still taken. Destroying the show first could
		// let the waiting win appear before the table changes.
		EventCenter::Trigger("table_info");
		Destroy(show);
		App::Run(1);
		EXPECT_FALSE(FindAny<TreasureWin>());
		EXPECT_FALSE(FindAny<TreasureTaskPanel>());
	}
}

TEST_F(TreasureRaceTest, ThePanelLeavesAtOnceWhenNobodyHasWon)
{
	Receive("cmptt_task", {{"action", "start"}, {"taskId", 1}, {"timeLong", 60}});
	App::Run(1);
	EXPECT_TRUE(TreasureTaskPanel::IsAnyOpen());
	EXPECT_TRUE(FindAny<TreasureComing>()) << "the first message of the race was lost";
	// An empty reward means that nobody has won, so no show of a win keeps the panel open.
	Receive("cmptt_task", {{"action", "finish"}, {"reward", Json::Object()}});
	App::Run(0.5f);
	EXPECT_FALSE(TreasureTaskPanel::IsAnyOpen());
}
