/*
 * Throws the daily dice in the slots hall and checks that the coins arrive once and are not given
 * away too early. The fixture enters the hall with a local server and waits until the window has
 * opened by itself. Some tests then take the server away and deliver answers by hand, to choose
 * when they come and what they say. The last test sends the two data messages that the window
 * depends on.
 */
#include "client/slots/gifts/SlotsSigninFree.h"

#include "client/core/EventCenter.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "sandbox/Sandbox.h"
#include "sandbox/account/TestSettings.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;
using namespace NS_SLOTS;

struct SlotsSigninTest : testing::Test {
	SlotsSigninTest()
	{
		stage.SkipFrames();
		server->account.Write(TestSettings::DICE, "256");
		stage.Enter("slotsHall", server);
		// The window opens by itself some time after the scene; this waits ten seconds at most.
		for(int i = 0; i < 100 && !Popup::IsOpen("slots_sign_in_free"); ++i)
			App::Run(0.1f);
		App::Run(3);
		window = FindByName("slots_sign_in_free")->Get<SlotsSigninFree>();
	}

	// The dice are 6, 4 and 6 whatever the code and coins are, so their sum is 16.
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

TEST_F(SlotsSigninTest, PayWhoeverLeavesThemInTheMiddleOfTheThrow)
{
	int64_t before = server->account.Coins();
	window->OnBtnYaoShai();
	App::Run(2);
	int64_t won = server->account.Coins() - before;
	// The setting 256 gives 2 + 5 + 6 = 13 points, worth 18,200, and 910 is a twentieth of that.
	EXPECT_EQ(won, 13 * 1400 + 910) << "points, and what VIP 1 adds";
	EXPECT_EQ(HandlerPlayerProperty::gold(), before) << "the wallet must not tell what falls";

	// Leaving early must still show the prize, and the wallet follows once that window is closed.
	window->CloseWindow();
	App::Run(1);
	Ref<Node> rewardWindow = FindByName("reward_coin");
	ASSERT_TRUE(rewardWindow) << "nobody saw what fell";

	rewardWindow->Get<WindowBase>()->CloseWindow();
	App::Run(1);
	EXPECT_EQ(HandlerPlayerProperty::gold(), server->account.Coins());
}

TEST_F(SlotsSigninTest, GiveTheCupBackWhenNobodyAnswersAndFallWhenItComesLate)
{
	NetCenter::UseLocalServer(nullptr);
	window->OnBtnYaoShai();
	EXPECT_FALSE(window->btn_yaoshai->IsActive());
	// Long enough for the client to give up on the answer and offer the throw again.
	App::Run(16);
	EXPECT_TRUE(window->btn_yaoshai->IsActive());

	HandlerPlayerProperty::SyncUserData();
	int64_t coins = HandlerPlayerProperty::gold();
	// The late answer comes twice, but the gain at the end must be 16,000 and not 32,000.
	for(int twice = 0; twice < 2; ++twice)
		NetCenter::Deliver(Answer(0, 16000));

	App::Run(8);
	EXPECT_TRUE(window->btnCollect->IsActive());
	EXPECT_EQ(window->text_dice_result->text, "16");

	// Without a server nobody pays, so the test adds the coins itself before collecting.
	Arrange(Me::gold) += 16000;
	window->OnBtnCollect();
	App::Run(5);
	EXPECT_EQ(HandlerPlayerProperty::gold() - coins, 16000);
}

TEST_F(SlotsSigninTest, MakeWayWhenTheyWereThrownAlready)
{
	NetCenter::UseLocalServer(nullptr);
	window->OnBtnYaoShai();
	// Code -2 says that the dice were thrown already, and the window must close by itself.
	NetCenter::Deliver(Answer(-2, 0));
	App::Run(3);
	EXPECT_FALSE(Popup::IsOpen("slots_sign_in_free"));
}

// The fish game's data and the hall's are two messages, in any order.
TEST(SlotsSignin, TheDiceWaitForTheHallsData)
{
	Stage stage;
	stage.SkipFrames();
	NetCenter::UseLocalServer(New<RequestRecorder>());
	stage.Enter("slotsHall");
	auto deliver = [](int game, const Json &data) {
		NetCenter::Deliver({{"cmd", "game"}, {"result", {{"action", "data"}, {"gameId", game}, {"gdata", data}}}});
		App::Run(1);
	};
	deliver(FISH_GAME, {{"level", 4}});
	// Only this message carries free_flag. The fish game's data, which came first, must not use up
	// the chance to open the window.
	deliver(HALL_GAME, {{"slots_login_reward", {{"free_flag", true}, {"pay_flag", false}}}, {"menuWords", {{"communicate", ""}}}});
	EXPECT_TRUE(Popup::IsOpen("slots_sign_in_free"));
}
