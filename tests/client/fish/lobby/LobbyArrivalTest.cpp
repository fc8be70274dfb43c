/*
 * Checks which windows open by themselves in the lobby and in what order, and that a change of
 * user resets what the client remembered. Arrive logs in and goes on to Return, which enters the
 * lobby and lets Stay collect the names of the windows, each followed by a space. The account
 * lives on between the calls of a test, so each expected text depends on the visits before it.
 */
#include "client/View.h"
#include "client/core/ServerClock.h"
#include "client/fish/collection/Achievement.h"
#include "client/fish/gifts/Sign.h"
#include "client/fish/gifts/ThreeDayGiftModel.h"
#include "client/models/Bag.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/DateTime.h"
#include "engine/system/Settings.h"
#include "sandbox/Sandbox.h"
#include "sandbox/account/Account.h"
#include "sandbox/answers/gifts/MonthCard.h"
#include "sandbox/calendar/ServerDay.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

struct LobbyArrival : testing::Test {
	LobbyArrival()
	{
		stage.SkipFrames();
		NetCenter::UseLocalServer(server);
		// Starts from a first visit; tests write their own values over it before they log in.
		server->account.ResetToFirstVisit();
		server->account.Write(Saved::SHOTS, 10);
	}

	void LogIn() { server->Ask("bind_user", ""); }

	// The windows that open by themselves, while the player closes each of them.
	Text Arrive()
	{
		LogIn();
		App::Run(0.5f);
		return Return();
	}

	// Comes back to the lobby, for example from a table.
	Text Return()
	{
		stage.Enter("lobby");
		return Stay();
	}

	Text Stay()
	{
		Text opened;
		// Watches for 100 steps of 0.2 seconds, about 20 seconds in all, and fails if two windows
		// are ever open at once.
		for(int i = 0; i < 100; ++i) {
			App::Run(0.2f);
			EXPECT_LE(Popup::GetListViewCount(), 1);
			if(!Popup::IsAnyOpen())
				continue;
			opened += Popup::GetViewName(0) + " ";
			// Destroyed at once rather than at the end of a frame, so that the next step does not
			// record the same window again.
			DestroyNow(Popup::Root()->Find(Popup::GetViewName(0)));
		}
		return opened;
	}

	// Declared before the server, and therefore built before it and destroyed after it.
	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
};

TEST_F(LobbyArrival, OneWindowFollowsTheOtherAndNoneComesTwice)
{
	server->account.Write(Saved::LAST_VISIT_DAY, 1);
	Settings::SetText("NEWS_SEEN_" + to_string(Account::USER_ID), "older news");
	EXPECT_EQ(Arrive(), "notice 3day_gift ");
	EXPECT_EQ(Arrive(), "sign_in ") << "after the first game";
	EXPECT_EQ(Arrive(), "");
}

TEST_F(LobbyArrival, WhoStaysOverMidnightIsGreetedAnew)
{
	const int today = ServerDay::DayNumber(server->Now());
	// Today's gift is marked as taken, so no member_reward comes on the first day. One midnight
	// later one day remains; three days after that it is today + 4, past the end day today + 2.
	server->account.Write(Saved::MONTH_CARD, {.endDay = today + 2, .lastGiftDay = today});
	EXPECT_EQ(Arrive(), "3day_gift ");
	EXPECT_EQ(Return(), "sign_in ");
	EXPECT_EQ(Return(), "");

	// Moves the server's time, passes it on to the client's clock, and runs a little over a second
	// so that the client can notice the new day.
	auto midnight = [this](int days) {
		Sandbox::SkipTime(days * DateTime::DAY_SECONDS);
		ServerClock::SetServerTime(server->Now());
		App::Run(1.1f);
	};

	// The first midnight passes outside the lobby, the second one while the player stands in it.
	stage.Enter("none");
	midnight(1);
	EXPECT_EQ(Return(), "3day_gift member_reward ") << "after a game, say";
	EXPECT_EQ(Me::monthCard().remainDays, 1);

	midnight(3);
	EXPECT_EQ(Stay(), "3day_gift activity ") << "in the lobby; the card is over, and there is news";
}

TEST_F(LobbyArrival, NothingOfThePlayerBeforeIsLeft)
{
	Arrange(Bag::trade).tradeStatus = 7;
	Arrange(Achievement::isShowAchievement) = false;
	Arrange(ThreeDayGiftModel::gifts).canShow = true;
	Arrange(ThreeDayGiftModel::ledItems).resize(1);

	// Two different users arrive in turn, so the user changes at least once whoever was logged in
	// before.
	for(int64_t user : {int64_t(5), Account::USER_ID}) {
		NetCenter::Deliver({{"cmd", "user_info"},
			{"result",
				{{"gameId", 9999}, {"userId", user},
					{"udata",
						{{"name", "Ann"}, {"chip", 5}, {"diamond", 1}, {"vipInfo", {{"level", 0}}}, {"memberInfo", {{"isMember", false}}},
							{"weekMemberInfo", Json::Object()}, {"wingsInfo", Json::Object()}}}}}});
	}

	EXPECT_EQ(Bag::trade().tradeStatus, 0);
	EXPECT_TRUE(Achievement::isShowAchievement());
	EXPECT_FALSE(ThreeDayGiftModel::gifts().canShow);
	EXPECT_EQ(ThreeDayGiftModel::ledItems().size(), 1);
}
