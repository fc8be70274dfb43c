#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "client/wallet/HeldGains.h"
#include "sandbox/account/Account.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

struct WalletTest : testing::Test {
	void SetUp() override
	{
		stage.Enter("none");
		Arrange(Me::userId) = Account::USER_ID;
		Arrange(Me::gold) = 1000;
		Arrange(Me::diamond) = 50;
		HandlerPlayerProperty::SyncUserData();
	}

	void SendCoins(int64_t balance)
	{
		NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", Account::USER_ID}, {"ud", {{"chip", balance}}}}}});
	}

	// The amount that the wallet shows after the server has sent this balance.
	int64_t Shown(int64_t balance)
	{
		SendCoins(balance);
		App::RunFrame(0.02f);
		return HandlerPlayerProperty::gold();
	}

	Stage stage;
};

TEST_F(WalletTest, ShowsARewardWhenItsEffectHasLanded)
{
	const int id = HeldGains::HoldBack(CurrencyId::COINS, 300, 40);
	EXPECT_EQ(Shown(1300), 1000);
	EXPECT_EQ(Shown(1290), 990) << "what is paid meanwhile is gone at once";
	for(int i = 0; i < 2; ++i) {
		HeldGains::Release(id);
		EXPECT_EQ(HandlerPlayerProperty::gold(), 1290);
	}
}

TEST_F(WalletTest, ShowsARewardWhoseEffectNeverLandsAfterAMinuteAtMost)
{
	constexpr float MAX_SECONDS = 61;
	HeldGains::HoldBack(CurrencyId::COINS, 20, 2);
	HeldGains::HoldBack(CurrencyId::COINS, 5, 100);
	EXPECT_EQ(Shown(1025), 1000);
	App::Run(2.1f);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1020);
	App::Run(MAX_SECONDS);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1025);
}

TEST_F(WalletTest, HoldsBackNoMoreThanTheReward)
{
	HeldGains::HoldBack(CurrencyId::COINS, 5, 100);
	EXPECT_EQ(Shown(1005), 1000);
	EXPECT_EQ(Shown(1090), 1085);
}

TEST_F(WalletTest, WhatAShowBringsComesWhenItEndsHoweverItEnds)
{
	Ref<Node> wheel = NewNode("wheel");
	Ref<Node> dice = NewNode("dice");
	HeldGains::HoldFor(wheel, CurrencyId::COINS, 300);
	HeldGains::HandTo(dice, HeldGains::HoldBack(CurrencyId::COINS, 20, 1));

	EXPECT_EQ(Shown(1320), 1000);
	App::Run(70);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000) << "it lasts as long as the show";

	HeldGains::ReleaseFrom(wheel, 0.5);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1150) << "coin by coin";
	HeldGains::ReleaseFrom(wheel);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1300);

	Destroy(dice);
	App::Run(0.2f);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1320);
}

// A window may show the sum of several gains of an item before all of them have arrived. An unread one is shown again once.
TEST_F(WalletTest, TwoGainsThatAreShownTogetherAreOne)
{
	Ref<Node> window = NewNode("window");
	Ref<Node> flight = NewNode("coins");
	const int first = HeldGains::HoldBack(CurrencyId::COINS, 300, 40);
	const int second = HeldGains::HoldBack(CurrencyId::COINS, 20, 40);
	EXPECT_EQ(Shown(1300), 1000);

	const int sum = HeldGains::MergeHolds(first, second);
	EXPECT_EQ(HeldGains::MergeHolds(sum, second), sum) << "the other one is gone";
	EXPECT_EQ(HeldGains::GetHold(sum).itemId, int(CurrencyId::COINS));
	EXPECT_EQ(HeldGains::GetHold(sum).Count(), 320);

	HeldGains::HandTo(window, sum);
	EXPECT_EQ(Shown(1320), 1000);
	HeldGains::HandTo(flight, sum);
	HeldGains::ReleaseFrom(flight);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1320);

	const int unread = HeldGains::HoldBack(CurrencyId::COINS, 50, 40);
	HeldGains::HandTo(window, unread);
	const int64_t unseen = HeldGains::UnseenGains()[CurrencyId::COINS];
	HeldGains::MarkUnseen(unread, CurrencyId::COINS, 50);
	DestroyNow(window);
	HeldGains::DropLostShows();
	EXPECT_EQ(HeldGains::UnseenGains()[CurrencyId::COINS], unseen);
}

TEST_F(WalletTest, ReelsTakeTheirStakeAtOnceAndTellTheirWinAtTheEnd)
{
	Ref<Node> reels = NewNode("reels");
	HeldGains::BeginSpin(reels, 100);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 900);
	EXPECT_EQ(Shown(1400), 900);
	HeldGains::EndSpin(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1400);
}

TEST_F(WalletTest, ReelsGiveTheirStakeBackWhenTheServerHasRefusedThem)
{
	Ref<Node> reels = NewNode("reels");
	HeldGains::BeginSpin(reels, 100);
	HeldGains::EndSpin(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000);
}

// The coins of the level and of the spin come in the same message.
TEST_F(WalletTest, TheCoinsOfALevelWaitForItsWindowAndNotForTheReels)
{
	constexpr int64_t STAKE = 100, WIN = 50, LEVEL_COINS = 7;
	Ref<Node> reels = NewNode("reels");
	Ref<Node> levelUp = NewNode("level");
	HeldGains::BeginSpin(reels, STAKE);
	EXPECT_EQ(Shown(1000 - STAKE + WIN + LEVEL_COINS), 1000 - STAKE);
	HeldGains::HoldFor(levelUp, CurrencyId::COINS, LEVEL_COINS);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE);
	HeldGains::EndSpin(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE + WIN);
	HeldGains::ReleaseFrom(levelUp);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE + WIN + LEVEL_COINS);
}

// The server takes the stake and pays the gain in one change of the balance, which is less than the gain.
TEST_F(WalletTest, AGainThatComesWithTheStakeWaitsForItsWindowWhenTheReelsHaveStopped)
{
	constexpr int64_t STAKE = 100, GAIN = 300;
	Ref<Node> reels = NewNode("reels");
	Ref<Node> window = NewNode("window");
	HeldGains::HoldFor(window, CurrencyId::COINS, GAIN);
	HeldGains::BeginSpin(reels, STAKE);
	EXPECT_EQ(Shown(1000 - STAKE + GAIN), 1000 - STAKE);
	HeldGains::EndSpin(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE);
	HeldGains::ReleaseFrom(window);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE + GAIN);
}

TEST_F(WalletTest, AnHourOfPlayEndsWhereTheServerIs)
{
	mt19937 random(7);
	Shown(1000000);

	for(int i = 0; i < 3600; ++i) {
		const int64_t win = random() % 5 ? 0 : int64_t(random() % 900);
		// Some wins have no effect, and some effects bring coins that never arrive.
		if(win && random() % 20)
			HeldGains::HoldBack(CurrencyId::COINS, win + !(random() % 20), float(random() % 6));
		SendCoins(Me::gold() - 100 + win);
		App::Run(1, 0.25f);
		ASSERT_LE(HandlerPlayerProperty::gold(), Me::gold());
	}

	App::Run(6, 0.25f);
	EXPECT_EQ(HandlerPlayerProperty::gold(), Me::gold());
}
