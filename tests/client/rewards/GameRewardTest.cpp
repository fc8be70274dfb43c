/*
 * Tests how rewards are spread over windows and when their wallet changes are released. Rewards go
 * in through GameReward, the popup list tells which window is open, and the fixture's recorder
 * notes the released ids and the end of the show. Time is advanced by hand, so the order of runs
 * and taps matters.
 */
#include "client/rewards/GameReward.h"
#include "client/core/ItemId.h"
#include "client/fish/panels/GameRewardView.h"
#include "client/player/Me.h"
#include "client/ui/windows/LateTaps.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "tests/client/ui/WindowFixture.h"
#include "tests/stage/Arrange.h"

using namespace std;
using namespace Rivu;
using GameRewardTest = WindowFixture;

TEST_F(GameRewardTest, OneRewardOfCoinsHasAWindowOfItsOwn)
{
	Arrange(Wallet::lastId) = 0;
	EventCenter::Listen("event_add_property", Callback(recorder.Get(), &CallRecorder::OnAdd));
	GameReward::ShowReward({{CurrencyId::COINS, 1234567, WalletChange(4711)}});
	EXPECT_EQ(Popup::GetViewName(0), "reward_coin");
	EXPECT_EQ(FindByName("coins")->Get<Label>()->text, "1,234,567");

	Back();
	EXPECT_EQ(recorder->released, vector<int64_t>{4711});
	// A reward that brings its own id draws no new one from the wallet.
	EXPECT_EQ(Wallet::lastId(), 0);
	EventCenter::Ignore("event_add_property", Callback(recorder.Get(), &CallRecorder::OnAdd));

	GameReward::ShowReward({{CurrencyId::DIAMONDS, 5, WalletChange::NONE}});
	EXPECT_EQ(Popup::GetViewName(0), "reward_5");
	// Empty and null rewards open nothing, so the window with the diamonds remains the only one.
	GameReward::ShowReward(Rewards());
	GameReward::ShowReward(nullptr);
	EXPECT_EQ(Popup::GetListViewCount(), 1);
	CloseRewards();
}

TEST_F(GameRewardTest, ManyRewardsComeWindowByWindowAndEachIsCountedOnce)
{
	EventCenter::Listen("event_add_property", Callback(recorder.Get(), &CallRecorder::OnAdd));
	EventCenter::Listen("lottery_reward_ani_finish", Callback(recorder.Get(), &CallRecorder::OnEnd));

	Rewards rewards;
	// 23 rewards fill windows of 10, 10 and 3. Only the fourth has an id of its own.
	for(int i = 0; i < 23; ++i)
		rewards.Add({ItemId::LOCK + i, 2, i == 3 ? WalletChange(777) : WalletChange::WHEN_SHOWN});

	Arrange(Wallet::lastId) = 0;
	GameReward::ShowReward(rewards);
	EXPECT_EQ(Popup::GetViewName(0), "reward_10");
	Tap("btnCollect");
	EXPECT_EQ(recorder->released.size(), 0u) << "the second tap of somebody who taps twice";

	App::Run(LateTaps::LOCK_SECONDS + 0.05f);
	Tap("btnCollect");
	// This tap must not reach the next window: only the first ten rewards are released below.
	Tap("btnCollect");
	App::Run(0.55f);
	EXPECT_EQ(Popup::GetViewName(0), "reward_10");
	EXPECT_EQ(recorder->released.size(), 10u);
	EXPECT_EQ(recorder->released[3], 777);

	// Without a tap, each window closes by itself after some time to read it.
	App::Run(6);
	EXPECT_EQ(Popup::GetViewName(0), "reward_5");
	// The end is announced once, after the last window, and not between windows.
	EXPECT_EQ(recorder->calls, "");
	App::Run(4.5f);
	EXPECT_FALSE(Popup::IsAnyOpen());
	// 23 rewards less the one with id 777 have each drawn a new id.
	EXPECT_EQ(Wallet::lastId(), 22);
	EXPECT_EQ(recorder->calls, "end ");

	EventCenter::Ignore("event_add_property", Callback(recorder.Get(), &CallRecorder::OnAdd));
	EventCenter::Ignore("lottery_reward_ani_finish", Callback(recorder.Get(), &CallRecorder::OnEnd));
}

TEST_F(GameRewardTest, GreaterRewardsAreCelebratedMore)
{
	struct Case {
		const char *cause;
		int64_t coins;
		bool isCelebrated;
	};

	Arrange(Me::gold) = 900'000;
	// The same cause is celebrated or not depending on the coins, while a delivery is celebrated
	// even for 5000.
	for(auto [cause, coins, isCelebrated] :
		{Case{"get_free_coin", 5000, false}, {"get_free_coin", 2'000'000, true}, {"prod_delivery", 5000, true}}) {
		SCOPED_TRACE(testing::Message() << cause << " " << coins);
		GameReward::ShowWhenIdle({{CurrencyId::COINS, coins, WalletChange::NONE}}, cause);
		App::Run(1);
		ASSERT_EQ(Popup::GetListViewCount(), 1);
		EXPECT_EQ(Popup::TopView()->Find("celebration")->IsLive(), isCelebrated);
		// Each case expects exactly one window, so none may be left for the next.
		CloseRewards();
	}
}

TEST_F(GameRewardTest, RewardsLeftOverAtASceneSwitchAreShownInTheNextScene)
{
	Rewards rewards;
	for(int i = 0; i < 12; ++i)
		rewards.Add({ItemId::LOCK, 2, WalletChange::NONE});
	GameReward::ShowReward(rewards);
	Enter("lobby");
	EXPECT_EQ(Popup::GetListViewCount(), 1);
	// The first window took ten of the twelve, so only two are left for this one.
	EXPECT_EQ(Popup::GetViewName(0), "reward_5");
	CloseRewards();
}

TEST_F(GameRewardTest, TheFishWindowCountsDownAndFliesHome)
{
	Ref<GameRewardView> view = Popup::Show<GameRewardView>("ui_common", "reward_5");
	view->Fill({
		.rewards = {{CurrencyId::COINS, 500, WalletChange::NONE}, {ItemId::WING_ICE, 72, WalletChange::NONE}},
		.relicBonus = RewardWindow::RelicText(MsgArtifactAddition{ItemId::RELIC_BASIN, 20}),
	});
	EXPECT_TRUE(view->bg->node->Find("2")->IsLive());
	EXPECT_FALSE(view->bg->node->Find("3")->IsLive());
	EXPECT_NE(view->artifactAdd->text.find("20%"), Text::npos);
	// The count of 72 is shown in days: 72 / 24 = 3.
	EXPECT_EQ(view->bg->node->Find("2")->Get<GameRewardItem>()->num->text, "3d");

	// The window must close by itself between 3.65 and 3.75 seconds; the reference then turns
	// false.
	App::Run(3.65f);
	EXPECT_TRUE(view);
	App::Run(0.1f);
	EXPECT_FALSE(view);
}
