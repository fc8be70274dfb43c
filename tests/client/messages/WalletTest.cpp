#include "Bag.h"
#include "Deployment.h"
#include "Global.h"
#include "HandlerPlayerProperty.h"
#include "Me.h"
#include "NetCenter.h"
#include "Stage.h"

using namespace std;
using namespace Rivu;
using Wallet = HandlerPlayerProperty;

struct WalletTest : testing::Test {
	void SetUp() override
	{
		stage.Enter("none");
		Me::userId = 10001;
		Me::gold = 1000;
		Me::diamond = 50;
		Wallet::SyncUserData();
		// Every ten seconds the truth comes out by itself; each test begins right after that.
		for(Wallet::gold = -1; Wallet::gold < 0; )
			App::Frame(0.1f);
	}
	void Tell(Json ud) { NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", 10001}, {"ud", ud}}}}); }

	Stage stage;
};

TEST_F(WalletTest, TheContactTextLosesItsGroups)
{
	auto tell = [] { NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "data"}, {"gameId", 9999}, {"gdata", {{"menuWords", {{"communicate", "Write. Join."}}}}}}}}); };
	Deployment::contactLines = " Join.";
	tell();
	EXPECT_EQ(Me::communicate, "Write. Join.");
	Global::disableCSGroup = true;
	tell();
	EXPECT_EQ(Me::communicate, "Write.");
	Global::disableCSGroup = false;
}

TEST_F(WalletTest, ShowsARewardWhenItsEffectHasLanded)
{
	int id = Wallet::RegisterPropertyEvent(40, 300, Wallet::COINS);
	Wallet::RegisterPropertyEvent(2, 20, Wallet::COINS);
	App::Run(1);
	EXPECT_EQ(Wallet::gold, 1000);
	EventCenter::Trigger("event_add_property", {id});
	EXPECT_EQ(Wallet::gold, 1300);
	EventCenter::Trigger("event_add_property", {id});
	App::Run(1.1f);
	EXPECT_EQ(Wallet::gold, 1320) << "once each, the second one by itself";
	Wallet::RegisterPropertyEvent(100, 5, Wallet::COINS);
	App::Run(59);
	EXPECT_EQ(Wallet::gold, 1320);
	App::Run(1.1f);
	EXPECT_EQ(Wallet::gold, Me::gold) << "nothing waits longer than a minute, and then the truth comes out";
}

TEST_F(WalletTest, WhatAShowBringsComesWhenItEndsHoweverItEnds)
{
	Ref<Node> told = NewNode("wheel"), gone = NewNode("dice");
	Me::gold = 1320;
	Wallet::HoldFor(told, 300, Wallet::COINS);
	Wallet::HoldFor(gone, Wallet::RegisterPropertyEvent(1, 20, Wallet::COINS));
	App::Run(70);
	EXPECT_EQ(Wallet::gold, 1000) << "it lasts as long as the show";
	EXPECT_TRUE(Wallet::IsHolding());
	Wallet::Release(told);
	EXPECT_EQ(Wallet::gold, 1300);
	Destroy(gone);
	App::Run(0.2f);
	EXPECT_EQ(Wallet::gold, 1320);
	EXPECT_FALSE(Wallet::IsHolding());
}

TEST_F(WalletTest, AnHourOfPlayEndsWhereTheServerIs)
{
	mt19937 dice(7);
	for(int i = 0; i < 3600; ++i) {
		int64_t win = dice() % 5 ? 0 : int64_t(dice() % 900);
		Wallet::SubtractGold(100);
		if(win)
			Wallet::RegisterPropertyEvent(float(dice() % 6), win, Wallet::COINS);
		// Some shots are refused, some wins have no effect that would land.
		Tell({{"chip", Me::gold - (dice() % 20 ? 100 : 0) + win}});
		App::Run(1, 0.25f);
	}
	App::Run(75, 0.25f);
	EXPECT_EQ(Wallet::gold, Me::gold);
}

TEST_F(WalletTest, CountsTheItemsThatSkillsUse)
{
	Json items = {{{"id", 1}, {"kindId", 13101}, {"count", 5}}, {{"id", 2}, {"kindId", 13101}, {"count", 2}}, {{"id", 3}, {"kindId", 99999}, {"count", 2}}};
	NetCenter::Deliver({{"cmd", "item"}, {"result", {{"action", "list"}, {"tabs", {{{"name", "all"}, {"items", items}}}}}}});
	EXPECT_EQ(Bag::Count(3101), 7);
	EXPECT_EQ(Wallet::GetItemCount(3101), 7);
	NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", 10001}, {"itm", {{"item:13101", 1}, {"item:13102", 4}, {"odd", 1}}}}}});
	EXPECT_EQ(Bag::Count(3101), 1);
	EXPECT_EQ(Bag::Count(3102), 4);
	Wallet::SyncUserData();
	EXPECT_EQ(Wallet::GetItemCount(3102), 4);
}
