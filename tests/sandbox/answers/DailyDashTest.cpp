/*
 * Checks when the daily dash opens, what its tasks, steps and pass pay, and what happens to
 * rewards that are left over. The tests write the level or the saved dash directly, play by spins
 * or by bare spin reports, and then read the account or add up the task rewards in the received
 * messages. Saved progress belongs to a week and a day, so it is stamped from the server's clock,
 * and time is skipped to leave that week or day.
 */
#include "sandbox/answers/tasks/DailyDash.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/slots/SlotsServer.h"
#include "tests/sandbox/MachinePlayer.h"

using namespace std;
using namespace Rivu;

struct DailyDashTest : MachinePlayer {
	void OpenDash()
	{
		// Reads the progress first, so that nothing but the level changes.
		LevelProgress level = server->account.Read(Saved::LEVEL_PROGRESS);
		level.level = Levels::DASH_LEVEL;
		server->account.Write(Saved::LEVEL_PROGRESS, level);
	}

	// The player's points and rewards in this week.
	void SetRewards(const DashRewards &rewards)
	{
		// With the stamp of an earlier week, the next request would treat these rewards as left
		// over.
		server->account.Write(Saved::DAILY_DASH,
			{
				.week = ServerDay::WeekNumber(server->Now()),
				.day = ServerDay::DayNumber(server->Now()),
				.rewards = rewards,
			});
	}

	// The coins that have been paid for tasks of the dash, by messages whose action ends so.
	int64_t DashCoins(const char *action) const
	{
		int64_t coins = 0;
		for(const Json &message : received) {
			// The ending selects the tasks: "_reward" takes the daily and the super ones, while
			// "daily_task_system_reward" leaves out "daily_task_system_super_reward".
			if(Json result = message.At("result"); result.At("action").ToText().ends_with(action) && result.Has("task_rewards"))
				coins += result.At("task_rewards").At(0).At("count").As<int64_t>();
		}
		return coins;
	}
};

TEST_F(DailyDashTest, OpensWithItsLevelAndPaysForTasks)
{
	Spin(100);
	// Spins below the level must not even create the saved value.
	EXPECT_FALSE(server->account.Has(Saved::DAILY_DASH)) << "it is not open yet";
	OpenDash();
	const int64_t before = Coins();
	Spin(30);
	EXPECT_GT(Coins(), before);
	EXPECT_GE(server->account.Read(Saved::DAILY_DASH).rewards.score, 35) << "three tasks";
}

TEST_F(DailyDashTest, SellsThePassOnce)
{
	constexpr int PRICE = 60;
	enum { OWNED = -2, TOO_FEW = -3 };
	OpenDash();
	server->account.Set(CurrencyId::COUPONS, PRICE - 1);
	EXPECT_EQ(Ask("hall", "daily_task_system_buy_pass"), TOO_FEW);
	server->account.Set(CurrencyId::COUPONS, PRICE);
	EXPECT_EQ(Ask("hall", "daily_task_system_buy_pass"), 0);
	// No coupons are left here, so ownership has to be checked before the price, or the answer
	// would be TOO_FEW.
	EXPECT_EQ(Ask("hall", "daily_task_system_buy_pass"), OWNED);
	EXPECT_EQ(server->account.Count(CurrencyId::COUPONS), 0);
}

TEST_F(DailyDashTest, AStepPaysBothRowsAtOnceAndOnlyOnce)
{
	enum { CLAIMED = -3, TOO_EARLY = -4 };
	auto claim = [this](int points, DashRewards::Row row) {
		return Ask("hall", "daily_task_system_get_pass_reward", {{"reward_score", points}, {"purchase_type", int(row)}});
	};
	OpenDash();
	SetRewards({.score = 20});
	EXPECT_EQ(claim(20, DashRewards::PASS), TOO_EARLY) << "without the pass";

	SetRewards({.score = 20, .hasPass = true});
	const int64_t before = Coins();
	// This one claim pays the pass row and the free row together, so both count as claimed
	// afterwards. The sum below therefore holds 20,000 and 5000, each scaled for the account.
	EXPECT_EQ(claim(20, DashRewards::PASS), 0);
	EXPECT_EQ(claim(20, DashRewards::PASS), CLAIMED);
	EXPECT_EQ(claim(20, DashRewards::FREE), CLAIMED);
	EXPECT_EQ(claim(260, DashRewards::FREE), TOO_EARLY);
	EXPECT_EQ(Coins(), before + Economy::ScaledGift(server->account, 20'000) + Economy::ScaledGift(server->account, 5000));
}

TEST_F(DailyDashTest, WhatWasNotClaimedInTheWeekComesByMail)
{
	OpenDash();
	SetRewards({.score = 60, .hasPass = true});
	// Seven days lead into another week from whatever day the test starts.
	Sandbox::SkipTime(7 * ServerDay::DAY_SECONDS);
	Ask("hall", "daily_task_system_get_task_info");
	EXPECT_EQ(CountMails("string_daily_dash"), 1);
	EXPECT_FALSE(server->account.Read(Saved::DAILY_DASH).rewards.hasPass);
}

TEST_F(DailyDashTest, PaysASmallPartOfWhatIsStakedAtAnyBet)
{
	constexpr int DAYS = 7;
	constexpr int SPINS = 500;
	constexpr int LEVEL = 20;
	LevelProgress level = server->account.Read(Saved::LEVEL_PROGRESS);
	level.level = LEVEL;

	for(int64_t bet : {1000, 10'000, 500'000}) {
		server->account.Write(Saved::DAILY_DASH, {});
		int64_t paid = 0;
		for(int day = 0; day < DAYS; ++day) {
			SlotsServer &machines = server->StartAnew<SlotsServer>(unsigned(day));
			machines.SitDown(MachineNumber::CANDY_SNOW);
			received.clear();
			for(int i = 0; i < SPINS; ++i) {
				// The level is put back before each spin, so that it stays at 20 throughout. The
				// coins are refilled to a thousand bets, so that the player can't run out.
				server->account.Write(Saved::LEVEL_PROGRESS, level);
				server->account.Set(CurrencyId::COINS, bet * 1000);
				// Free spins are played out within the same turn, so SPINS counts only spins that
				// were paid for.
				do
					machines.PressSpin(bet);
				while(machines.Machine().FreeSpins());
				Time::Advance(0.1f);
				server->Update();
			}

			paid += DashCoins("_reward");
			Sandbox::SkipTime(ServerDay::DAY_SECONDS);
		}

		// At a bet of 1000 the stake is 1000 * 500 * 7 = 3,500,000, so the tasks must pay between
		// 35,000 and 350,000.
		const double part = double(paid) / double(bet * SPINS * DAYS);
		EXPECT_GT(part, 0.01) << bet;
		EXPECT_LT(part, 0.1) << bet;
	}
}

TEST_F(DailyDashTest, PaysByTheBetWithWhichItWasEarned)
{
	constexpr int64_t FIRST_BET = 10'000, PLAYED_BET = 500'000;
	OpenDash();

	// A day whose tasks begin with spins.
	while(ServerDay::DayNumber(server->Now()) % 3 != 1)
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	server->account.Write(Saved::DAILY_DASH,
		{
			.week = ServerDay::WeekNumber(server->Now()),
			.day = ServerDay::DayNumber(server->Now()),
			.daily = {.usualBet = FIRST_BET},
		});

	received.clear();
	for(int i = 0; i < 10; ++i)
		SpinReport{.gameId = MachineNumber::LION_GOLD, .bet = PLAYED_BET, .paidBet = PLAYED_BET}.Send(*server);
	Time::Advance(0.1f);
	server->Update();

	const int64_t paid = DashCoins("daily_task_system_reward");
	// The range is 250,000 to 500,000. Paid by the first bet, the same task would bring a fiftieth
	// of that, so the lower bound shows that the played bet counts.
	EXPECT_GE(paid, PLAYED_BET / 2);
	EXPECT_LE(paid, PLAYED_BET);
}

// The day's tasks come between the spins of a long one, with bets of their own.
TEST_F(DailyDashTest, PaysALongTaskByItsOwnBetsAfterMidnight)
{
	constexpr int DAILY_TASKS = 3, HUNDRED_SPINS = 4;
	constexpr int64_t LOW_BET = 10'000, HIGH_BET = 1'000'000;
	OpenDash();

	SkipToWeekday(ServerDay::THURSDAY);
	for(auto [before, now] : {pair(HIGH_BET, LOW_BET), {LOW_BET, HIGH_BET}}) {
		// The dash is stamped with yesterday, and its long task lacks one of its hundred spins.
		// The next report therefore starts a new day in the middle of that task.
		server->account.Write(Saved::DAILY_DASH,
			{
				.week = ServerDay::WeekNumber(server->Now()),
				.day = ServerDay::DayNumber(server->Now()) - 1,
				.daily = {.taskIndex = DAILY_TASKS},
				.super = {.taskIndex = HUNDRED_SPINS, .done = 99, .usualBet = LOW_BET, .betSum = 99 * before, .spinCount = 99},
			});

		received.clear();
		// Ends when the long task is done. The limit of 100 keeps a task that never ends from
		// hanging the test.
		for(int i = 0; i < 100 && server->account.Read(Saved::DAILY_DASH).super.taskIndex == HUNDRED_SPINS; ++i)
			SpinReport{.gameId = MachineNumber::LION_GOLD, .bet = now, .paidBet = now, .totalWin = 20 * now, .openedFeatures = 1}
				.Send(*server);
		Time::Advance(0.1f);
		server->Update();

		const int64_t paid = DashCoins("daily_task_system_super_reward");
		// With one more spin the average bet is (99 * 1,000,000 + 10,000) / 100 = 990,100 in the
		// first case and (99 * 10,000 + 1,000,000) / 100 = 19,900 in the second. Only the first
		// may pay more than 5,000,000, though its last spin was the cheap one.
		EXPECT_EQ(paid > 5 * HIGH_BET, before == HIGH_BET) << paid;
		EXPECT_GT(paid, 0);
	}
}
