/*
 * Tests the button that claims all due gifts at once. The fixture runs the game against a sandbox
 * server: it sets the clock and an account with enough progress, then requests the game data and
 * enters the lobby. The server's red dots tell which gifts are due, and are compared before and
 * after the tap. The last test uses a recorder as its server instead, delivers the answers by hand
 * and counts the claims.
 */
#include "client/fish/activities/ActivityView.h"
#include "client/models/GameNotify.h"
#include "client/net/CommonSender.h"
#include "client/net/NetCenter.h"
#include "client/rewards/ClaimAllButton.h"
#include "client/rewards/Gifts.h"
#include "client/ui/windows/Middle.h"
#include "sandbox/Sandbox.h"
#include "sandbox/answers/activities/Journey.h"
#include "sandbox/answers/activities/WeeklyTopUpGift.h"
#include "sandbox/answers/gifts/MonthCard.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/RedDots.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

// A player who has done enough for every gift, on a day on which all these activities are open.
struct DueGiftsTest : testing::Test {
	DueGiftsTest()
	{
		constexpr int DAY_OF_TIMETABLE = 8;
		stage.SkipFrames();
		NetCenter::UseLocalServer(server);
		// No new day begins meanwhile, whatever the tests before have left on the clock.
		Sandbox::SkipTime(double(ServerDay::SecondsLeft(server->Now())));
		Timetable::SetDay(server->account, server->Now(), DAY_OF_TIMETABLE);
		// This must follow the skip of time, because the days and weeks written here are computed
		// from the server's present clock.
		EarnAllGifts();

		NetSender::RequestGameData();
		stage.Enter("lobby");
		App::Run(3);
	}

	// The body runs before the members are destroyed, so the scene is left while the server still
	// exists.
	~DueGiftsTest() override { stage.Enter("none"); }

	void EarnAllGifts()
	{
		constexpr int ENOUGH = 100, ENOUGH_FOR_ANY_TASK = 10'000;
		Account &account = server->account;
		const int today = ServerDay::DayNumber(server->Now());
		account.Write(Saved::CATCHES, ENOUGH);
		account.Write(Saved::PURCHASES, ENOUGH);
		account.Write(Saved::DOLLARS_PAID, ENOUGH);
		account.Write(Saved::MONTH_CARD, {.endDay = today + 9});
		// Weeks are whole sevens of the day number: days 14 to 20 all give week 2.
		account.Write(Saved::TOP_UP_GIFT, {.week = today / 7});
		account.Write(Saved::GROWTH_GIFTS, {{"1", Json::Array()}});
		account.Write(Saved::JOURNEY, {.today = {.day = today, .thrownDice = 3}, .lastDiceDay = today});
		account.Set(ItemId::MONOPOLY_DICE, 1);
		// Both ends are included, and the loop relies on the counters between them having
		// consecutive values.
		for(int task = DailyValues::FISH; task <= DailyValues::SPINS; ++task)
			DailyValues::Count(account, server->Now(), DailyValues::Counter(task), ENOUGH_FOR_ANY_TASK);
	}

	set<Text> RedDots(bool areOn) const
	{
		set<Text> names;
		for(const Json &dot : server->Feature<Rivu::RedDots>().ToJson().Items()) {
			if(dot.At("count").As<bool>() == areOn)
				names.insert(dot.At("name").ToText());
		}
		return names;
	}

	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
};

TEST_F(DueGiftsTest, OneTapClaimsAllButGamesAndChoices)
{
	// Games, choices, and mails to read.
	const set<Text> LEFT_TO_THE_PLAYER{
		"captain", "chinese_new_year", "hydt_charge", "magicbox", "missions", "monopoly", "pinball", "slots_chat_msg", "theme_exchange"};
	// The tap itself makes them due.
	const set<Text> COME_LATER{"gift_store_", "theme_schedule"};
	// Without this check, a gift that was never due would pass the check after the tap unnoticed.
	for(const Text &name : RedDots(false))
		EXPECT_TRUE(LEFT_TO_THE_PLAYER.contains(name) || COME_LATER.contains(name)) << name << " is not due";

	Ref<ActivityView> window = Middle::Show<ActivityView>("ui_activity", "activity");
	App::Run(1);
	Ref<ClaimAllButton> all = window->node->FindFirst<ClaimAllButton>();
	ASSERT_TRUE(all->button->IsActive());
	all->OnBtnCollect();
	App::Run(8);

	// COME_LATER is no longer an excuse here: what the tap makes due must be claimed by the same
	// tap.
	for(const Text &name : RedDots(true))
		EXPECT_TRUE(LEFT_TO_THE_PLAYER.contains(name)) << "\"Collect all\" leaves " << name << ": there is no GIFT(\"" << name << "\")";
	EXPECT_FALSE(all->button->IsActive());
	EXPECT_TRUE(window->btnNext->IsActive());
}

TEST(CollectAll, ARefusedRewardIsNotClaimedAgainWithoutATap)
{
	Obj<RequestRecorder> server = New<RequestRecorder>();
	NetCenter::UseLocalServer(server);
	auto receive = [](const Json &result) {
		App::Run(0.1f);
		NetCenter::Deliver({{"cmd", "activity_fish"}, {"result", result}});
	};
	auto receiveFeast = [&] {
		// One of one is done and nothing is taken, so each delivery of this page offers the reward
		// again.
		const Json task{{"id", "1"}, {"target", 1}, {"done", 1}, {"taken", false}};
		const Json page{{"Id", "theme_task"}, {"isOpen", 1}, {"info", {{"list", Json::Array({task})}}}};
		receive({{"action", "get_theme_info"}, {"gameId", FISH_GAME}, {"info", Json::Array({page})}});
	};
	// The requests are never cleared, so this counts from the start of the test: a final 1 means
	// that no second claim followed.
	auto countClaims = [&] { return ranges::count(server->requests, "activity_fish_theme_get_task_reward"); };

	NetSender::RequestFeastActivities();
	receiveFeast();
	EXPECT_EQ(countClaims(), 0) << "the player has only looked";

	GameNotify::OnMsgGameNotify({.modules = {{.name = "theme_task", .count = 1}}});
	// The claim goes out by the time the page has arrived, unlike above, where the same page came
	// without a tap.
	Gifts::ClaimAll();
	receiveFeast();
	EXPECT_EQ(countClaims(), 1);

	receive({{"action", "theme_get_task_reward"}, {"gameId", FISH_GAME}, {"code", 1}});
	NetSender::RequestFeastActivities();
	receiveFeast();
	EXPECT_EQ(countClaims(), 1);
}
