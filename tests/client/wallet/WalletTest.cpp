/*
 * Checks the amount that the wallet shows against the balance that the server has sent. The tests
 * start at 1000 coins, hold back gains by id, by node or by turning reels, deliver balances as
 * messages and let time pass. What is held stays out of the shown amount until it is released,
 * runs out or loses its node. Holds may be made before or after their coins arrive.
 */
#include "client/wallet/Wallet.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/wallet/HandlerPlayerProperty.h"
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
		// The fields were set directly, so the shown amounts must be brought into line before a
		// test compares them.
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
	const int id = Wallet::HoldBack(CurrencyId::COINS, 300, 40);
	EXPECT_EQ(Shown(1300), 1000);
	EXPECT_EQ(Shown(1290), 990) << "what is paid meanwhile is gone at once";
	// The second round shows that releasing the same id again changes nothing.
	for(int i = 0; i < 2; ++i) {
		Wallet::Release(id);
		EXPECT_EQ(HandlerPlayerProperty::gold(), 1290);
	}
}

TEST_F(WalletTest, ShowsARewardWhoseEffectNeverLandsAfterAMinuteAtMost)
{
	constexpr float MAX_SECONDS = 61;
	Wallet::HoldBack(CurrencyId::COINS, 20, 2);
	Wallet::HoldBack(CurrencyId::COINS, 5, 100);
	EXPECT_EQ(Shown(1025), 1000);
	// The hold of 2 seconds has run out, and 5 coins are still held. The other one asks for 100
	// seconds but is over after about 63.
	App::Run(2.1f);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1020);
	App::Run(MAX_SECONDS);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1025);
}

TEST_F(WalletTest, HoldsBackNoMoreThanTheReward)
{
	Wallet::HoldBack(CurrencyId::COINS, 5, 100);
	EXPECT_EQ(Shown(1005), 1000);
	EXPECT_EQ(Shown(1090), 1085);
}

TEST_F(WalletTest, WhatAShowBringsComesWhenItEndsHoweverItEnds)
{
	Ref<Node> wheel = NewNode("wheel");
	Ref<Node> dice = NewNode("dice");
	Wallet::HoldFor(wheel, CurrencyId::COINS, 300);
	// Handing the hold to a node ties it to the life of that node: its own limit of one second no
	// longer counts.
	Wallet::HandTo(dice, Wallet::HoldBack(CurrencyId::COINS, 20, 1));

	EXPECT_EQ(Shown(1320), 1000);
	App::Run(70);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000) << "it lasts as long as the show";

	// Half of the 300 is freed, so 1320 - 150 - 20 = 1150 are shown. The call without a share
	// frees the rest.
	Wallet::ReleaseFrom(wheel, 0.5);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1150) << "coin by coin";
	Wallet::ReleaseFrom(wheel);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1300);

	Destroy(dice);
	// Nobody releases this hold: the end of its node does.
	App::Run(0.2f);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1320);
}

// A window may show the sum of several gains of an item before all of them have arrived. An unread one is shown again once.
TEST_F(WalletTest, TwoGainsThatAreShownTogetherAreOne)
{
	Ref<Node> window = NewNode("window");
	Ref<Node> flight = NewNode("coins");
	const int first = Wallet::HoldBack(CurrencyId::COINS, 300, 40);
	const int second = Wallet::HoldBack(CurrencyId::COINS, 20, 40);
	EXPECT_EQ(Shown(1300), 1000);

	// The sum covers 320 while only 300 have arrived, so the 20 that come later are held as well.
	const int sum = Wallet::MergeHolds(first, second);
	EXPECT_EQ(Wallet::MergeHolds(sum, second), sum) << "the other one is gone";
	EXPECT_EQ(Wallet::GetHold(sum).itemId, int(CurrencyId::COINS));
	EXPECT_EQ(Wallet::GetHold(sum).Count(), 320);

	Wallet::HandTo(window, sum);
	EXPECT_EQ(Shown(1320), 1000);
	Wallet::HandTo(flight, sum);
	Wallet::ReleaseFrom(flight);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1320);

	const int unread = Wallet::HoldBack(CurrencyId::COINS, 50, 40);
	Wallet::HandTo(window, unread);
	// Taken before the mark: marking the gain and then losing its window must leave this count as
	// it was.
	const int64_t unseen = Wallet::UnseenGains()[CurrencyId::COINS];
	Wallet::MarkUnseen(unread, CurrencyId::COINS, 50);
	DestroyNow(window);
	Wallet::DropLostShows();
	EXPECT_EQ(Wallet::UnseenGains()[CurrencyId::COINS], unseen);
}

TEST_F(WalletTest, ReelsTakeTheirStakeAtOnceAndTellTheirWinAtTheEnd)
{
	Ref<Node> reels = NewNode("reels");
	Wallet::BeginSpin(reels, 100);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 900);
	// The stake is already off the shown amount, and the 500 above it stay hidden until the reels
	// stop.
	EXPECT_EQ(Shown(1400), 900);
	Wallet::EndSpin(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1400);
}

TEST_F(WalletTest, ReelsGiveTheirStakeBackWhenTheServerHasRefusedThem)
{
	Ref<Node> reels = NewNode("reels");
	Wallet::BeginSpin(reels, 100);
	// No new balance has come, so the end of the spin leads back to the 1000 that the server last
	// told.
	Wallet::EndSpin(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000);
}

// The coins of the level and of the spin come in the same message.
TEST_F(WalletTest, TheCoinsOfALevelWaitForItsWindowAndNotForTheReels)
{
	constexpr int64_t STAKE = 100, WIN = 50, LEVEL_COINS = 7;
	Ref<Node> reels = NewNode("reels");
	Ref<Node> levelUp = NewNode("level");
	Wallet::BeginSpin(reels, STAKE);
	EXPECT_EQ(Shown(1000 - STAKE + WIN + LEVEL_COINS), 1000 - STAKE);
	// This hold is made after its coins have arrived. It takes 7 out of the 57 that the reels keep
	// back, so their end tells only 50.
	Wallet::HoldFor(levelUp, CurrencyId::COINS, LEVEL_COINS);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE);
	Wallet::EndSpin(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE + WIN);
	Wallet::ReleaseFrom(levelUp);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE + WIN + LEVEL_COINS);
}

// The server takes the stake and pays the gain in one change of the balance, which is less than the gain.
TEST_F(WalletTest, AGainThatComesWithTheStakeWaitsForItsWindowWhenTheReelsHaveStopped)
{
	constexpr int64_t STAKE = 100, GAIN = 300;
	Ref<Node> reels = NewNode("reels");
	Ref<Node> window = NewNode("window");
	Wallet::HoldFor(window, CurrencyId::COINS, GAIN);
	Wallet::BeginSpin(reels, STAKE);
	// The balance rises by just 200, yet the full 300 must stay hidden: 1200 - 300 = 900.
	EXPECT_EQ(Shown(1000 - STAKE + GAIN), 1000 - STAKE);
	Wallet::EndSpin(reels);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE);
	Wallet::ReleaseFrom(window);
	EXPECT_EQ(HandlerPlayerProperty::gold(), 1000 - STAKE + GAIN);
}

TEST_F(WalletTest, AnHourOfPlayEndsWhereTheServerIs)
{
	// A fixed seed gives the same hour in each run.
	mt19937 random(7);
	Shown(1000000);

	for(int i = 0; i < 3600; ++i) {
		const int64_t win = random() % 5 ? 0 : int64_t(random() % 900);
		// Some wins have no effect, and some effects bring coins that never arrive.
		if(win && random() % 20)
			Wallet::HoldBack(CurrencyId::COINS, win + !(random() % 20), float(random() % 6));
		// Each round costs 100, so 3600 rounds take at most 360000 of the million and the balance
		// stays positive.
		SendCoins(Me::gold() - 100 + win);
		App::Run(1, 0.25f);
		ASSERT_LE(HandlerPlayerProperty::gold(), Me::gold());
	}

	// The longest hold lasts 5 seconds, so after 6 none is left.
	App::Run(6, 0.25f);
	EXPECT_EQ(HandlerPlayerProperty::gold(), Me::gold());
}
