/*
 * Leaves a table in each of several ways while a win is still unpaid, and checks that the account
 * gets it once and that one mail tells of it. The first test pairs each entry of UnpaidWins with
 * each of WaysToLeave; every pair gets a new server through Begin, which also hands out the laser,
 * bomb and card game that some wins use up. Wins and ways are lambdas bound to the fixture, so all
 * of them act on the current server. The second test checks that the price of the catching shot
 * limits what a crab's bomb pays.
 */
#include "TableWithoutClient.h"
#include "client/core/CannonLevel.h"
#include "client/core/SkillId.h"
#include "sandbox/table/CrabWeapons.h"

using namespace std;
using namespace Rivu;

namespace {
// Has to outlast the longest show: a second payment that came later would escape the last checks.
constexpr double LONGEST_SHOW_SECONDS = 200;

// Something that the player has won, and that is paid only after its show.
struct UnpaidWin {
	const char *name;
	// The item in which the win is paid.
	int itemId;
	// The least count of that item.
	int64_t minCount;
	function<void()> win;
};

struct WayToLeave {
	const char *name;
	function<void()> leave;
};

// A player who leaves the table at the worst moment.
struct LeftAtTable : TableWithoutClient {
	static constexpr int CANNON = CannonLevel::X100;

	void WinBomb() { server->Feature<CrabWeapons>().GiveBomb({.seatId = OWN_SEAT, .fishId = Send("special_1402_1"), .weaponId = CANNON}); }

	void WinHammer()
	{
		server->Feature<CrabWeapons>().GiveHammer({.seatId = OWN_SEAT, .fishId = Send("special_1403_1"), .weaponId = CANNON});
	}

	// Returns the number of the crab that has brought it.
	int WinDrill()
	{
		// The crab's number ties the steps together: FireDrill has to name the same crab when it
		// fires and when it hits.
		const int crab = Send("special_1401_1");
		server->Feature<CrabWeapons>().GiveDrill({.seatId = OWN_SEAT, .fishId = crab, .weaponId = CANNON});
		return crab;
	}

	void FireDrill()
	{
		const int crab = WinDrill();
		Skill(SkillId::DRILL, "drill_fire", {{"drill_fishId", crab}, {"loc", Json::Array({0, 0})}});
		Skill(SkillId::DRILL, "drill_hit", {{"drill_fishId", crab}, {"fId", Send("whale_1")}});
	}

	void FireLaser()
	{
		// After "use" alone the laser is only armed, which is a case of its own in UnpaidWins.
		Skill(SkillId::LASER2, "use");
		Skill(SkillId::LASER2, "shot");
	}

	void OpenCards()
	{
		Ask("table_call2", "miniGame", {{"subAction", "start"}});
		Ask("table_call2", "miniGame", {{"subAction", "draw"}, {"loc", "1"}});
	}

	vector<UnpaidWin> UnpaidWins()
	{
		auto waitWithHammer = [this] {
			WinHammer();
			Advance(120);
		};
		// A laser that is armed and a bomb in hand have not been fired, so they come back as the
		// item itself, with a least count of 1, and not as coins.
		return {
			{.name = "bomb that ticks", .itemId = CurrencyId::COINS, .minCount = 5000, .win = [this] { WinBomb(); }},
			{.name = "hammer", .itemId = CurrencyId::COINS, .minCount = 5000, .win = [this] { WinHammer(); }},
			{.name = "hammer that has waited for two minutes", .itemId = CurrencyId::COINS, .minCount = 5000, .win = waitWithHammer},
			{.name = "drill in the barrel", .itemId = CurrencyId::COINS, .minCount = 5000, .win = [this] { WinDrill(); }},
			{.name = "drill on its way", .itemId = CurrencyId::COINS, .minCount = 5000, .win = [this] { FireDrill(); }},
			{.name = "laser that is armed", .itemId = ItemId::LASER2, .minCount = 1, .win = [this] { Skill(SkillId::LASER2, "use"); }},
			{.name = "laser that burns", .itemId = CurrencyId::COINS, .minCount = 5000, .win = [this] { FireLaser(); }},
			{.name = "bomb in hand", .itemId = ItemId::NBOMB, .minCount = 1, .win = [this] { Skill(SkillId::NBOMB, "use"); }},
			{.name = "cards that lie open", .itemId = CurrencyId::COINS, .minCount = 200, .win = [this] { OpenCards(); }},
		};
	}

	void LeaveTable()
	{
		Ask("table_call", "leave");
		Ask("fish_benefits", "login");
	}

	// The account goes on with another server.
	void RestartServer()
	{
		// The new server sends to the old one's receiver, so Mails() counts the mails of both.
		Obj<Sandbox> next = New<Sandbox>("", server->line.GetConnection().receive);
		for(const auto &[itemId, count] : server->account.ItemCounts())
			next->account.Set(itemId, count);
		// Only item counts and saved values move over. A win that the old server held anywhere
		// else is lost here, and the test fails.
		next->account.ReplaceSavedValues(server->account.SavedValues());
		server = next;
		Ask("fish_benefits", "login");
	}

	vector<WayToLeave> WaysToLeave()
	{
		return {
			{.name = "leaves", .leave = [this] { LeaveTable(); }},
			{.name = "goes to another table", .leave = [this] { Ask("game", "quick_start"); }},
			{.name = "loses the line", .leave = [this] { Ask("fish_benefits", "login"); }},
			{.name = "loses the server, too", .leave = [this] { RestartServer(); }},
		};
	}
};
}

TEST_F(LeftAtTable, AllWinsLeftBehindArePaidAndShownOnce)
{
	for(const UnpaidWin &unpaid : UnpaidWins()) {
		for(const auto &[way, leave] : WaysToLeave()) {
			SCOPED_TRACE(Text(unpaid.name) + ", who " + way);
			Begin();
			unpaid.win();
			Advance(0.5);

			// Read after the win has begun, so the used laser or bomb is already gone from the
			// count, and whatever is added from here on comes from leaving.
			const int64_t before = server->account.Count(unpaid.itemId);
			leave();
			Advance(0.5);
			const int64_t after = server->account.Count(unpaid.itemId);
			EXPECT_GE(after, before + unpaid.minCount);
			EXPECT_EQ(Mails().size(), 1u);

			// Another login and the whole length of the show must neither pay again nor send a
			// second mail.
			Ask("fish_benefits", "login");
			Advance(LONGEST_SHOW_SECONDS);
			EXPECT_EQ(server->account.Count(unpaid.itemId), after);
			EXPECT_EQ(Mails().size(), 1u);
		}
	}
}

// The crab cost a shot of ten coins: a stronger cannon at the explosion must not raise the win.
TEST_F(LeftAtTable, LeftCrabsPayByTheShotThatCaughtThem)
{
	for(bool isGrown : {false, true}) {
		Begin();
		int crab = Send("special_1402_1");
		server->Feature<CrabWeapons>().GiveBomb({.seatId = OWN_SEAT, .fishId = crab, .weaponId = CannonLevel::FIRST});
		// The crab is gone from the water before its bomb bursts, so the price must come from what
		// GiveBomb was told.
		Table().fishes.Remove(crab);
		if(isGrown)
			Table().ChangeCannon(CannonLevel::X900);

		int first = Send("school_clown_1");
		Json fish = Json::Array();
		for(int i = 0; i < 40; ++i)
			fish.Append(first + i);

		const int64_t before = server->account.Coins();
		Skill(SkillId::SBOMB, "sbomb_burst", {{"loc", 0}, {"fIds", fish}});
		// The bounds are 1 and 100 times the price of the ten-coin shot, and they are the same
		// with and without the stronger cannon.
		const int64_t won = server->account.Coins() - before;
		EXPECT_GT(won, 10);
		EXPECT_LE(won, 1000);
	}
}
