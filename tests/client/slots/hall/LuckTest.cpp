// Games of luck in the slots hall: dice, the draw for VIPs, and the news of other players' wins.
#include "tests/stage/Arrange.h"
#include "tests/stage/StageFixture.h"

#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/session/GameLoop.h"
#include "client/slots/hall/Banner.h"
#include "client/slots/hall/SlotsChipLottery.h"
#include "client/slots/hall/SlotsGameCell.h"
#include "client/slots/hall/SlotsJackpotRoll.h"
#include "client/slots/hall/SlotsSignin.h"
#include "client/ui/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/Sandbox.h"
#include "sandbox/account/Staging.h"
#include "sandbox/shared/MachineNumber.h"
#include "tests/stage/SlotsPlayer.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

// A player in the slots hall with the window of the daily dice open. Construction enters the hall
// and finds the window; the tests then either let the local server answer or remove it and deliver
// Answer themselves.
struct DailyDice : testing::Test {
	DailyDice()
	{
		stage.SetPainting(false);
		EventCenter::Trigger("evt_other_player");
		// Fixes the throw at 2, 5 and 6, so that the prize can be calculated.
		server->account.Write(Staging::DICE, "256");
		stage.Enter("slotsHall", server);
		// Tries for up to ten seconds, as the window comes by itself and not at a fixed moment.
		for(int i = 0; i < 100 && !Popup::IsOpen("slots_sign_in_free"); ++i)
			App::Run(0.1f);
		// Lets the window finish opening before a test touches it.
		App::Run(3);
		window = FindByName("slots_sign_in_free")->Get<SlotsSigninFree>();
	}

	// The local server belongs to the whole program, so it goes even when a test has failed
	// halfway.
	~DailyDice() override { NetCenter::UseLocalServer(nullptr); }

	// Builds the server's reply to a throw. Only code and coins vary; the dice show 6, 4 and 6,
	// which makes 16.
	static Json Answer(int code, int64_t coins)
	{
		const Json result{
			{"action", "do_lottery_by_free"},
			{"code", code},
			{"total_chip", coins},
			{"dice_chip", coins},
			{"dices", vector<int>{6, 4, 6}},
		};
		return {{"cmd", "slots_login_reward"}, {"result", result}};
	}

	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
	Ref<SlotsSigninFree> window;
};

TEST_F(DailyDice, PayWhoeverLeavesThemInTheMiddleOfTheThrow)
{
	int64_t before = server->account.Coins();
	window->OnBtnYaoShai();
	App::Run(2);
	int64_t won = server->account.Coins() - before;
	// 13 points at 1400 are 18,200, and with 910 more the account gains 19,110.
	EXPECT_EQ(won, 13 * 1400 + 910) << "points, and what VIP 1 adds";
	// The server has paid by now, but the wallet on the screen keeps its old sum while the dice
	// are still falling.
	EXPECT_EQ(HandlerPlayerProperty::gold(), before) << "the wallet must not tell what falls";

	window->CloseWindow();
	App::Run(1);
	Ref<Node> rewardWindow = FindByName("reward_coin");
	ASSERT_TRUE(rewardWindow) << "nobody saw what fell";

	// Closing the reward is what lets the wallet catch up with the account.
	rewardWindow->Get<WindowBase>()->CloseWindow();
	App::Run(1);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
}

TEST_F(DailyDice, GiveTheCupBackWhenNobodyAnswersAndFallWhenItComesLate)
{
	// From here on the request gets no answer, until the test delivers one.
	NetCenter::UseLocalServer(nullptr);
	window->OnBtnYaoShai();
	EXPECT_FALSE(window->btn_yaoshai->IsActive());
	App::Run(16);
	// After 16 seconds of silence the player can throw again instead of facing a dead window.
	EXPECT_TRUE(window->btn_yaoshai->IsActive());

	// Synced before measuring, so that the difference at the end is the prize alone.
	HandlerPlayerProperty::SyncUserData();
	int64_t gold = HandlerPlayerProperty::gold();
	// A repeated answer must neither restart the throw nor pay again.
	for(int twice = 0; twice < 2; ++twice)
		NetCenter::Deliver(Answer(0, 16000));

	App::Run(8);
	EXPECT_TRUE(window->btnCollect->IsActive());
	EXPECT_EQ(window->text_dice_result->text, "16");

	// The delivered answer doesn't change the player's gold, so the test adds the prize, and
	// collecting makes it visible.
	Arrange(Me::gold) += 16000;
	window->OnBtnCollect();
	App::Run(5);
	EXPECT_EQ(HandlerPlayerProperty::gold() - gold, 16000);
}

TEST_F(DailyDice, MakeWayWhenTheyWereThrownAlready)
{
	NetCenter::UseLocalServer(nullptr);
	window->OnBtnYaoShai();
	// With code -2 there is nothing to throw for, so the window goes away without a tap.
	NetCenter::Deliver(Answer(-2, 0));
	App::Run(3);
	EXPECT_FALSE(Popup::IsOpen("slots_sign_in_free"));
}

TEST(ChipLottery, LightStopsOnTheDrawnPrize)
{
	Stage stage;
	stage.SetPainting(false);
	stage.Enter("slotsHall");

	Ref<Node> window = Popup::Show("slots_chip_lottery", "chip_lottery");
	App::Run(0.5f);
	Ref<SlotsChipLotteryFlash> light = window->FindFirst<SlotsChipLotteryFlash>();
	// Takes the window's reaction to a stop away, so that several runs can follow in the same
	// window.
	light->onStop.Clear();

	for(int prize : {0, 7, 19}) {
		light->Run(prize);
		// Nine seconds let the light come to rest before the masks are read.
		App::Run(9);
		// The mask of the drawn prize is off and the others are on; this also shows that the
		// previous prize is covered again.
		for(int i = 0; i < light->itemMasks.Size(); ++i)
			EXPECT_EQ(light->itemMasks.At(i)->IsActive(), i != prize) << prize;
	}
}

TEST(SlotsHall, AMachinePromisesWhatItWillPay)
{
	Stage stage;
	stage.SetPainting(false);
	stage.Enter("slotsHall");
	App::Run(1);

	// Delivers a list with this one machine and returns the jackpot that its cell shows shortly
	// after.
	auto promisedJackpot = [](int64_t grand) {
		const Json lion{{"slot_id", "308"}, {"slot_folder_name", "RezivivEdod"}, {"grand", grand}};
		NetCenter::Deliver({{"cmd", "hall"}, {"result", {{"action", "get_slot_game_list"}, {"info", Json::Array({lion})}}}});
		App::Run(0.2f);
		return FindByName("SlotCell")->Get<SlotsGameCell>()->slot_jackpot_roll->grand->text;
	};

	EXPECT_EQ(promisedJackpot(5'000'000), "5,000,000");
	// The second sum is smaller than the first: the cell must follow the server downwards too, and
	// not keep the highest sum.
	EXPECT_EQ(promisedJackpot(2'000'000), "2,000,000") << "he has played with less since";
}

// Follows one player through two spins and into the hall. The steps build on each other, as a
// banner that waits in one step shows in a later one.
TEST(Banners, ComeOnceAndTheOwnOneWaitsForTheShow)
{
	GameLoop::Start();
	SlotsPlayer player("VadudodAvuz");

	auto deliverBanner = [](int id, int64_t user, const char *name) {
		const Json banner{
			{"banner_id", id},
			{"userId", user},
			{"gameId", MachineNumber::LION_GOLD},
			{"chip", 5000},
			{"win_type", "mega"},
			{"name", name},
			{"showCount", 1},
		};
		EventCenter::Trigger("banner", {banner});
	};

	// Reads the place of the player's own banners unless another is named; a missing or inactive
	// banner gives an empty text.
	auto shownName = [](const char *name = "banner_small") {
		Ref<Node> banner = FindByName(name);
		return banner && banner->IsActive() ? banner->Get<BannerItem>()->m_userName->text : Text();
	};

	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.3f);
	// His own win arrives before the reels have stopped and would give the result away.
	deliverBanner(1001, Me::userId, "Me");
	App::Run(0.2f);
	EXPECT_EQ(shownName(), "") << "the reels still turn";

	deliverBanner(1002, 77, "Ann");
	// The same banner_id again, as when the server repeats itself.
	deliverBanner(1002, 77, "Ann");
	App::Run(0.5f);
	EXPECT_EQ(shownName("banner_news"), "Ann") << "not as if he had won it himself";

	ASSERT_TRUE(player.PlayUntilReady());
	// The banner that had to wait shows as soon as the machine is ready again.
	EXPECT_EQ(shownName(), "Me");
	ASSERT_TRUE(SlotsPlayer::Spin());
	App::Run(0.1f);
	EXPECT_EQ(shownName(), "") << "as if this spin had won it";

	// The sum of the last spin stands there for a moment.
	App::Run(0.4f);
	EventCenter::Trigger("evt_near_win");
	// Unlike Ann's, this news comes after evt_near_win, so it is held back although it is about
	// another player.
	deliverBanner(1004, 78, "Bea");
	App::Run(0.5f);
	EXPECT_EQ(shownName("banner_news"), "") << "a reel may win";

	// Sent during the spin and followed at once by the change of scene, so only the hall can show
	// it.
	deliverBanner(1003, Me::userId, "I");
	LoadScene("slotsHall");
	App::Run(2);
	EXPECT_EQ(shownName("banner_item"), "I") << "he has left before he saw it";
}
