/*
 * Compares the balance on display, HandlerPlayerProperty::gold, with the one that the server
 * sends. Gains are held back by id or for a node until their time is up or they are released, and
 * the display trails the server's balance by what is held. A test registers gains, passes a
 * balance through Shown, which delivers it and runs one frame, and then releases them. The first
 * and the last test use the same message path for the contact text and the item counts.
 */
#include "Account.h"
#include "Bag.h"
#include "Deployment.h"
#include "Global.h"
#include "HandlerPlayerProperty.h"
#include "Me.h"
#include "NetCenter.h"
#include "Stage.h"

using namespace std;
using namespace Rivu;

struct WalletTest : testing::Test {
	void SetUp() override
	{
		stage.Enter("none");
		Me::userId = Account::USER_ID;
		Me::gold = 1000;
		Me::diamond = 50;
		// The sync comes after the values that it takes over. It starts the display at 1000, so
		// the first stake in the reels test shows 900 before any message has come.
		HandlerPlayerProperty::SyncUserData();
	}

	void SendCoins(int64_t chip)
	{
		NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", Account::USER_ID}, {"ud", {{"chip", chip}}}}}});
	}

	// What the wallet shows when the server has sent this balance.
	int64_t Shown(int64_t chip)
	{
		SendCoins(chip);
		App::RunFrame(0.02f);
		return HandlerPlayerProperty::gold;
	}

	Stage stage;
};

TEST_F(WalletTest, TheContactTextLosesItsGroups)
{
	auto tell = [] {
		NetCenter::Deliver({{"cmd", "game"},
			{"result", {{"action", "data"}, {"gameId", 9999}, {"gdata", {{"menuWords", {{"communicate", "Write. Join."}}}}}}}});
	};
	Deployment::contactLines = " Join.";
	tell();
	EXPECT_EQ(Me::communicate, "Write. Join.");
	Global::disableCSGroup = true;
	App::Run(0.5f);
	tell();
	EXPECT_EQ(Me::communicate, "Write.");
	Global::disableCSGroup = false;
}

TEST_F(WalletTest, ShowsARewardWhenItsEffectHasLanded)
{
	int id = HandlerPlayerProperty::HoldBack(Money::COINS, 300, 40);
	HandlerPlayerProperty::HoldBack(Money::COINS, 20, 2);
	// Both gains are held, so 1320 - 300 - 20 leaves 1000. The payment below lowers the server's
	// balance and is not held: 1310 - 320 = 990.
	EXPECT_EQ(Shown(1320), 1000);
	EXPECT_EQ(Shown(1310), 990) << "what is paid meanwhile is gone at once";
	HandlerPlayerProperty::Release(id);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1290);
	HandlerPlayerProperty::Release(id);
	App::Run(2.1f);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1310) << "once each, the second one by itself";
	HandlerPlayerProperty::HoldBack(Money::COINS, 5, 100);
	EXPECT_EQ(Shown(1315), 1310);
	EXPECT_EQ(Shown(1400), 1395) << "it holds back no more than its own";
	App::Run(61);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1400) << "nothing waits longer than a minute";
}

TEST_F(WalletTest, WhatAShowBringsComesWhenItEndsHoweverItEnds)
{
	Ref<Node> wheel = NewNode("wheel"), dice = NewNode("dice");
	HandlerPlayerProperty::HoldFor(wheel, Money::COINS, 300);
	// The dice take over a gain that had one second to wait. From now on neither that second nor
	// the limit of a minute ends it.
	HandlerPlayerProperty::HoldFor(dice, HandlerPlayerProperty::HoldBack(Money::COINS, 20, 1));
	EXPECT_EQ(Shown(1320), 1000);
	App::Run(70);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1000) << "it lasts as long as the show";
	// Half of the wheel's 300 coins are freed here, and the full release below adds the other 150.
	HandlerPlayerProperty::Release(wheel, 0.5);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1150) << "coin by coin";
	HandlerPlayerProperty::Release(wheel);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1300);
	Destroy(dice);
	App::Run(0.2f);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1320);
}

// Whoever shows several gains of an item tells and brings their sum, whichever of them has arrived, and an unread one is told again once.
TEST_F(WalletTest, TwoGainsThatAreShownTogetherAreOne)
{
	Ref<Node> window = NewNode("window"), flight = NewNode("coins");
	int first = HandlerPlayerProperty::HoldBack(Money::COINS, 300, 40);
	int second = HandlerPlayerProperty::HoldBack(Money::COINS, 20, 40);
	// Only 300 of the 320 coins have arrived. The display stays at 1000 and does not fall to 980,
	// because what has not come in cannot be held back.
	EXPECT_EQ(Shown(1300), 1000);
	const int sum = HandlerPlayerProperty::MergeGains(first, second);
	EXPECT_EQ(HandlerPlayerProperty::MergeGains(sum, second), sum) << "the other one is gone";
	EXPECT_EQ(HandlerPlayerProperty::GetHeld(sum).itemId, int(Money::COINS));
	EXPECT_EQ(HandlerPlayerProperty::GetHeld(sum).count, 320);
	HandlerPlayerProperty::HoldFor(window, sum);
	EXPECT_EQ(Shown(1320), 1000);
	HandlerPlayerProperty::HoldFor(flight, sum);
	HandlerPlayerProperty::Release(flight);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1320);

	int unread = HandlerPlayerProperty::HoldBack(Money::COINS, 50, 40);
	HandlerPlayerProperty::HoldFor(window, unread);
	// This number must be the same after the mark and the loss of the window, or the 50 coins
	// would be told twice.
	const int64_t unseen = HandlerPlayerProperty::UnseenGains()[Money::COINS];
	HandlerPlayerProperty::MarkUnseen(unread, Money::COINS, 50);
	DestroyNow(window);
	HandlerPlayerProperty::DropLostShows();
	EXPECT_EQ(HandlerPlayerProperty::UnseenGains()[Money::COINS], unseen);
}

TEST_F(WalletTest, ReelsTakeTheirStakeAtOnceAndTellTheirWinAtTheEnd)
{
	Ref<Node> reels = NewNode("reels"), levelUp = NewNode("level");
	auto spin = [&] { HandlerPlayerProperty::BeginSpin(reels, 100); };

	spin();
	EXPECT_EQ(HandlerPlayerProperty::gold, 900);
	// 1400 is 1000 - 100 + 500: the stake has already left the display, and the 500 wait for the
	// reels.
	EXPECT_EQ(Shown(1400), 900);
	HandlerPlayerProperty::Release(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1400);

	spin();
	HandlerPlayerProperty::Release(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1400) << "refused: nothing was paid";

	// The coins of a level-up come in the same message, before or after its window.
	spin();
	EXPECT_EQ(Shown(1400 - 100 + 50 + 7), 1300);
	// The 7 coins came in with the win of the reels. Now the window holds them, so the reels bring
	// 50 and the window brings 7.
	HandlerPlayerProperty::HoldFor(levelUp, Money::COINS, 7);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1300);
	HandlerPlayerProperty::Release(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1350);
	HandlerPlayerProperty::Release(levelUp);
	EXPECT_EQ(HandlerPlayerProperty::gold, 1357);
}

TEST_F(WalletTest, AnHourOfPlayEndsWhereTheServerIs)
{
	mt19937 random(7);
	Shown(1000000);
	for(int i = 0; i < 3600; ++i) {
		// One round in five wins up to 899 coins. That is about 90 a round against a stake of 100,
		// so the million lasts for all 3600 rounds.
		int64_t win = random() % 5 ? 0 : int64_t(random() % 900);
		// Some wins have no effect, and some effects bring coins that never arrive.
		if(win && random() % 20)
			HandlerPlayerProperty::HoldBack(Money::COINS, win + !(random() % 20), float(random() % 6));
		SendCoins(Me::gold - 100 + win);
		App::Run(1, 0.25f);
		ASSERT_LE(HandlerPlayerProperty::gold, Me::gold);
	}
	// No effect above lasts longer than 5 seconds, so nothing is held back after 6 more.
	App::Run(6, 0.25f);
	EXPECT_EQ(HandlerPlayerProperty::gold, Me::gold);
}

TEST_F(WalletTest, CountsTheItemsThatSkillsUse)
{
	Json items = {{{"id", 1}, {"kindId", 13101}, {"count", 5}}, {{"id", 2}, {"kindId", 13101}, {"count", 2}},
		{{"id", 3}, {"kindId", 99999}, {"count", 2}}};
	NetCenter::Deliver({{"cmd", "item"}, {"result", {{"action", "list"}, {"tabs", {{{"name", "all"}, {"items", items}}}}}}});
	EXPECT_EQ(Bag::Count(3101), 7);
	App::RunFrame(0.02f);
	EXPECT_EQ(HandlerPlayerProperty::GetItemCount(3101), 7);
	NetCenter::Deliver({{"cmd", "chg"},
		{"result", {{"userId", Account::USER_ID}, {"itm", {{"item:13101", 1}, {"item:13102", 4}, {"odd", 1}}}}}});
	// A change message carries new totals, not differences: 7 becomes 1. The key that names no
	// item is passed over.
	EXPECT_EQ(Bag::Count(3101), 1);
	EXPECT_EQ(Bag::Count(3102), 4);
	App::RunFrame(0.02f);
	EXPECT_EQ(HandlerPlayerProperty::GetItemCount(3102), 4);
}
