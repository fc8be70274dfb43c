// Rewards for tasks at the machines. None of them pays twice.
#include "client/core/CannonLevel.h"
#include "engine/scene/Time.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/answers/DailyDash.h"
#include "sandbox/answers/FortuneQuest.h"
#include "sandbox/answers/Missions.h"
#include "sandbox/answers/Season.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/MachineNumber.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/SpinReport.h"
#include "sandbox/slots/SlotsServer.h"

using namespace std;
using namespace Rivu;

// Gives each test a sandbox of its own and collects all messages that it sends. Ask works as the
// client does and waits for an answer, while server->Ask just passes a request on and leaves the
// received messages as they are.
struct MachineTasksTest : testing::Test {
	static constexpr int NO_ANSWER = -100;

	// Sends a request, and returns the code of its answer.
	int Ask(const char *cmd, const char *action, Json params = Json::Object())
	{
		// From here on, the list holds just what came since this request. Whoever needs an earlier
		// message must read it before asking again.
		received.clear();
		server->Ask(cmd, action, params);
		// Answers may come later than the call, so the server runs for a tenth of a real second,
		// with 0.02 seconds of game time in each turn.
		for(double end = Time::RealTime() + 0.1; Time::RealTime() < end; server->Update())
			Time::Advance(0.02f);
		for(const Json &message : received) {
			if(Json result = message.At("result"); result.At("action").ToText() == action)
				return result.At("code").As<int>();
		}
		return NO_ANSWER;
	}

	// Spins with a win and a feature.
	void Spin(int times, int gameId = MachineNumber::LION_GOLD)
	{
		// The win is 20 times the bet, and a feature opens, so each report also serves tasks that
		// ask for wins or features.
		while(times--)
			SpinReport{.gameId = gameId, .bet = 100'000, .paidBet = 100'000, .totalWin = 2'000'000, .openedFeatures = 1}.Send(*server);
	}

	int64_t Coins() const { return server->account.Coins(); }

	void SkipToWeekday(int weekday)
	{
		// Stays on the current day if it already is that weekday. Otherwise it moves ahead by
		// whole days, six at most, and keeps the time of day.
		while(ServerDay::Weekday(server->Now()) != weekday)
			Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	}

	void OpenDash()
	{
		// Reads the progress first and changes just the level, so the rest of the saved value
		// stays.
		LevelProgress level = server->account.Read(Levels::PROGRESS);
		level.level = Levels::DASH_LEVEL;
		server->account.Write(Levels::PROGRESS, level);
	}

	// The coins that have been paid for tasks of the dash, by messages whose action ends so.
	int64_t DashCoins(const char *action) const
	{
		// The end of the action chooses the tasks: "_reward" also takes in the super rewards,
		// while "daily_task_system_reward" leaves them out. Just the first reward of each message
		// is added.
		int64_t coins = 0;
		for(const Json &message : received) {
			if(Json result = message.At("result"); result.At("action").ToText().ends_with(action) && result.Has("task_rewards"))
				coins += result.At("task_rewards").At(0).At("count").As<int64_t>();
		}
		return coins;
	}

	Text Letters() const { return ToSaved(server->account.Read(Mailbox::LETTERS)).Dump(); }

	int CountLetters(const Text &from) const
	{
		const vector<Letter> letters = server->account.Read(Mailbox::LETTERS);
		return int(ranges::count(letters, from, &Letter::from));
	}

	// The next day, on which the client asks for the usual data.
	void BeginNextDay()
	{
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);
		// Asks everything twice, so a letter that was written again for a repeated question would
		// show up in CountLetters.
		for(int i = 0; i < 2; ++i) {
			for(const char *question : {"data", "monopoly_map"})
				server->Ask("game", question);
		}
	}

	// Must stand before the server. Members are built in this order and destroyed in reverse, so
	// the list exists as long as the server can call back.
	vector<Json> received;
	Obj<Sandbox> server = New<Sandbox>("", [this](Json message) { received.push_back(message); });
};

// A new machine comes first in the list, but only for a while.
TEST_F(MachineTasksTest, AMachineIsNewForTwoDays)
{
	// Returns the number of the machine at the head of the list, with " new" if it is tagged so,
	// or an empty text if no list came.
	auto first = [&](int day) {
		Timetable::SetDay(server->account, server->Now(), day);
		Ask("hall", "get_slot_game_list");
		for(const Json &message : received) {
			if(Json info = message.At("result").At("info"); info && info.IsArray())
				return info.At(0).At("slot_id").ToText() + (info.At(0).At("slot_tag").As<int>() == 1 ? " new" : "");
		}
		return Text();
	};

	EXPECT_EQ(first(1), "310");
	EXPECT_EQ(first(2), "312 new");
	// By the third day a newer machine has taken the first place from 312.
	EXPECT_EQ(first(3), "313 new");
	EXPECT_EQ(first(30), "310");
}

// The hall shows the jackpot that the opening bet can win.
TEST_F(MachineTasksTest, AMachineOpensWithTheBetThatWasPlayedThereWhileItFitsTheWallet)
{
	// Sets the wallet, sits down at the machine and returns the bet with which it opens.
	auto opensWith = [&](int64_t coins, int gameId) {
		server->account.Set(Account::COINS, coins);
		Ask("game", "quick_start", {{"gameId", gameId}});
		return server->Feature<SlotsServer>().Machine().Bet();
	};

	LevelProgress level = server->account.Read(Levels::PROGRESS);
	level.level = 244;
	server->account.Write(Levels::PROGRESS, level);

	// The wallet decides as long as nothing was played: 20,000 coins last for 20 spins at 1000,
	// 3,000,000 for 150 at 20,000, and 176,000,000 for 176 at 1,000,000.
	EXPECT_EQ(opensWith(20'000, MachineNumber::DRAGON_DRUM), 1000);
	EXPECT_EQ(opensWith(3'000'000, MachineNumber::DRAGON_DRUM), 20'000) << "150 spins and more";
	EXPECT_EQ(opensWith(176'000'000, MachineNumber::DRAGON_DRUM), 1'000'000);

	// Leaves 5000 as the bet that was played at this machine. It is kept while the wallet holds
	// 600 or 100 such spins, but given up at 80, where 2000 takes its place, and at 35,200, where
	// 1,000,000 does.
	server->Feature<SlotsServer>().PressSpin(5000);
	EXPECT_EQ(opensWith(3'000'000, MachineNumber::DRAGON_DRUM), 5000);
	EXPECT_EQ(opensWith(3'000'000, MachineNumber::LION_GOLD), 20'000) << "that was at another one";
	EXPECT_EQ(opensWith(500'000, MachineNumber::DRAGON_DRUM), 5000);
	EXPECT_EQ(opensWith(400'000, MachineNumber::DRAGON_DRUM), 2000) << "it would not last";
	EXPECT_EQ(opensWith(176'000'000, MachineNumber::DRAGON_DRUM), 1'000'000) << "he has outgrown it";

	Ask("hall", "get_slot_game_list");
	for(const Json &message : received) {
		// The jackpot is 5000 times 1,000,000, the bet with which the machine has just opened.
		if(Json info = message.At("result").At("info"); info && info.IsArray())
			EXPECT_EQ(info.At(0).At("grand").As<int64_t>(), 5'000'000'000);
	}

	// The copy was read at the start of the test, so everything but the level is put back as it
	// was then.
	level.level = 20;
	server->account.Write(Levels::PROGRESS, level);
	EXPECT_EQ(opensWith(176'000'000, MachineNumber::DRAGON_DRUM), 1'000'000) << "his coins open what his level does not";
}

// A finished mission waits for a tap.
TEST_F(MachineTasksTest, PlayDuringAFinishedMissionCountsForTheNextOne)
{
	// The test needs the missions of such a day: the first takes 3 spins and the second 10. At
	// most two days are skipped.
	while(ServerDay::DayNumber(server->Now()) % 3 != 2)
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);

	// Asked before the first spin, so that the missions of this day are there to count it.
	Ask("hall", "task_system_get_info");
	// The progress of the second mission. Negative values are states and not counts: -3 is locked
	// and -1 is reached.
	auto second = [&] {
		Ask("hall", "task_system_get_info");
		for(const Json &message : received) {
			if(Json info = message.At("result").At("info"); info && info.Has("daily_task_info"))
				return info.At("daily_task_info").At(1).At("task_process").As<int>();
		}
		return NO_ANSWER;
	};

	// Three spins finish the first mission and seven run ahead. They stay hidden until the first
	// reward is collected, then show as 7, and three more make the 10 that the second needs.
	Spin(3 + 7);
	EXPECT_EQ(second(), -3) << "it is locked";
	EXPECT_EQ(Ask("hall", "task_system_get_daily_reward"), 0);
	EXPECT_EQ(second(), 7);
	Spin(3);
	EXPECT_EQ(second(), -1) << "it is reached";
}

TEST_F(MachineTasksTest, AMissionThatWasFinishedAheadComesByMail)
{
	// Both conditions must hold on the same day. If the first fitting day is a Sunday, the loop
	// goes on for three more.
	while(ServerDay::DayNumber(server->Now()) % 3 != 2 || ServerDay::Weekday(server->Now()) == ServerDay::SUNDAY)
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	Ask("hall", "task_system_get_info");
	// Enough for the first two missions, and neither is collected. Each must come in a letter of
	// its own when the mailbox is opened on the next day.
	Spin(3 + 10);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	Ask("message", "list", {{"typeid", 1}});
	EXPECT_EQ(CountLetters("string_missions"), 2);
}

// The last piece that a relic needs is no laser.
TEST_F(MachineTasksTest, AChestTellsWhatItHasPaid)
{
	Account &account = server->account;
	account.Write(Saved::MISSIONS,
		{
			.week = ServerDay::WeekNumber(server->Now()),
			.today = {.day = ServerDay::DayNumber(server->Now())},
			.points = 60,
		});
	// One piece short. The number that the relic needs doesn't shrink with the pieces owned, so it
	// can be compared with the count after the chest.
	account.Set(Account::RELIC_BELL, Relics::PiecesMissing(account, ItemId::RELIC_BELL) - 1);

	EXPECT_EQ(Ask("hall", "task_system_get_week_reward", {{"reward_id", 1}}), 0);
	// What the answer says is checked as well as the account, as both must speak of the relic.
	Text told;
	for(const Json &message : received) {
		if(Json result = message.At("result"); result.At("action").ToText() == "task_system_get_week_reward")
			told = result.At("rewards").Dump();
	}
	EXPECT_EQ(account.Count(Account::RELIC_BELL), Relics::PiecesMissing(account, ItemId::RELIC_BELL));
	EXPECT_NE(told.find(Account::RELIC_BELL), Text::npos) << told;
}

TEST_F(MachineTasksTest, AThrowAfterMidnightCountsForTheNewDay)
{
	BeginNextDay();
	for(int i = 0; i < 2; ++i)
		EXPECT_EQ(Ask("game", "monopoly_move"), 0);
	// Two throws lie before midnight and one after it, which makes three only if the days are
	// mixed up. Another day passes before the mailbox is opened, so that both days are over.
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	EXPECT_EQ(Ask("game", "monopoly_move"), 0);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	Ask("message", "list", {{"typeid", 1}});
	EXPECT_EQ(CountLetters("string_dock_journey"), 0) << "no day had three throws";
}

TEST_F(MachineTasksTest, GiftsForBuyersWaitForTheirDay)
{
	constexpr int BEFORE = 2, OPEN = 7;
	Account &account = server->account;
	// The account has bought and paid enough from the start, so just the day can decide between
	// refusal and reward.
	account.Write(Saved::PURCHASES, 1);
	account.Write(Saved::DOLLARS_PAID, 100);
	for(int day : {BEFORE, OPEN}) {
		Timetable::SetDay(account, server->Now(), day);
		for(auto [cmd, action] : {pair("slots_seven_days_gift", "get_rewards"), {"s_accumulate_charge", "get_rewards_by_all"}})
			EXPECT_EQ(Ask(cmd, action) == 0, day == OPEN) << cmd << " on day " << day;
	}
}

TEST_F(MachineTasksTest, TheDashPaysEachStepOnceAndWritesWhatWasLeft)
{
	// Even a hundred spins leave no saved dash while the level is too low.
	Spin(100);
	EXPECT_FALSE(server->account.Has(Saved::DAILY_DASH)) << "it is not open yet";
	OpenDash();
	int64_t before = Coins();
	Spin(30);
	EXPECT_GT(Coins(), before);
	EXPECT_GE(server->account.Read(Saved::DAILY_DASH).score, 35) << "three tasks";

	// Two refusals share the code -3: too few coupons when buying the pass, and a reward that was
	// already taken when claiming.
	enum { OWNED = -2, TOO_FEW = -3, TAKEN = -3, NOT_YET = -4 };
	server->account.Set(Account::COUPONS, 59);
	EXPECT_EQ(Ask("hall", "daily_task_system_buy_pass"), TOO_FEW);
	EXPECT_EQ(Ask("hall", "daily_task_system_get_pass_reward", {{"reward_score", 20}, {"purchase_type", 1}}), NOT_YET)
		<< "without the pass";

	// The pass costs 60 coupons: 59 were refused, and 60 leave none. The second attempt is refused
	// because the pass is owned, and not for lack of coupons.
	server->account.Set(Account::COUPONS, 60);
	EXPECT_EQ(Ask("hall", "daily_task_system_buy_pass"), 0);
	EXPECT_EQ(Ask("hall", "daily_task_system_buy_pass"), OWNED);
	EXPECT_EQ(server->account.Count(Account::COUPONS), 0);

	before = Coins();
	DashProgress dash = server->account.Read(Saved::DAILY_DASH);
	// Exactly the score of the first reward, so the limit itself must be enough, while the reward
	// at 260 stays out of reach.
	dash.score = 20;
	server->account.Write(Saved::DAILY_DASH, dash);
	// Each reward brings the one in the other row, too.
	for(auto [isPaid, code] : {pair(1, 0), {1, int(TAKEN)}, {0, int(TAKEN)}})
		EXPECT_EQ(Ask("hall", "daily_task_system_get_pass_reward", {{"reward_score", 20}, {"purchase_type", isPaid}}), code);
	EXPECT_EQ(Ask("hall", "daily_task_system_get_pass_reward", {{"reward_score", 260}, {"purchase_type", 0}}), NOT_YET);
	// The sum of both rows, paid once. A second payment by one of the three claims would make it
	// larger.
	EXPECT_EQ(Coins(), before + Economy::ScaledGift(server->account, 20'000) + Economy::ScaledGift(server->account, 5000));

	// This copy was read before the claims, so writing it takes back what they changed in the
	// saved dash, but keeps the pass. After a week the rewards up to 60 must come by letter, and
	// the pass is gone.
	dash.score = 60;
	server->account.Write(Saved::DAILY_DASH, dash);

	Sandbox::SkipTime(7 * ServerDay::DAY_SECONDS);
	Ask("hall", "daily_task_system_get_task_info");
	EXPECT_NE(Letters().find("string_daily_dash"), Text::npos);
	EXPECT_FALSE(server->account.Read(Saved::DAILY_DASH).hasPass);
}

TEST_F(MachineTasksTest, TheDashPaysASmallPartOfWhatIsStakedAtAnyBet)
{
	constexpr int DAYS = 7;
	constexpr int SPINS = 500;
	constexpr int LEVEL = 20;
	LevelProgress level = server->account.Read(Levels::PROGRESS);
	level.level = LEVEL;

	for(int64_t bet : {1000, 10'000, 500'000}) {
		// Each bet starts with an empty dash, so nothing is carried over from the bet before.
		server->account.Write(Saved::DAILY_DASH, {});
		int64_t paid = 0;
		for(int day = 0; day < DAYS; ++day) {
			SlotsServer &machines = server->Open<SlotsServer>(unsigned(day));
			machines.SitDown(MachineNumber::CANDY_SNOW);
			received.clear();
			for(int i = 0; i < SPINS; ++i) {
				// Level and wallet are reset before each spin. Otherwise wins and new levels would
				// change the rewards during the run, and the bets could not be compared. The
				// wallet is always 1000 bets.
				server->account.Write(Levels::PROGRESS, level);
				server->account.Set(Account::COINS, bet * 1000);
				// Free spins are played to their end within the same round, so SPINS counts the
				// paid ones, by which the payment is divided.
				do
					machines.PressSpin(bet);
				while(machines.Machine().FreeSpins());
				Time::Advance(0.1f);
				server->Update();
			}

			paid += DashCoins("_reward");
			Sandbox::SkipTime(ServerDay::DAY_SECONDS);
		}

		// At a bet of 1000, a week stakes 500 * 7 * 1000 = 3,500,000 coins, so the dash must pay
		// more than 35,000 and less than 350,000.
		const double part = double(paid) / double(bet * SPINS * DAYS);
		EXPECT_GT(part, 0.01) << bet;
		EXPECT_LT(part, 0.1) << bet;
	}
}

TEST_F(MachineTasksTest, TheDashPaysByTheBetWithWhichItWasEarned)
{
	constexpr int64_t FIRST_BET = 10'000, PLAYED_BET = 500'000;
	OpenDash();

	// A day whose tasks begin with spins.
	while(ServerDay::DayNumber(server->Now()) % 3 != 1)
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	// The saved bet is 50 times lower than the one played. A payment by the saved bet would stay
	// far below the 250,000 that are expected at least.
	server->account.Write(Saved::DAILY_DASH,
		{
			.week = ServerDay::WeekNumber(server->Now()),
			.day = ServerDay::DayNumber(server->Now()),
			.daily = {.usualBet = FIRST_BET},
		});

	received.clear();
	for(int i = 0; i < 10; ++i)
		SpinReport{.gameId = MachineNumber::LION_GOLD, .bet = PLAYED_BET, .paidBet = PLAYED_BET}.Send(*server);
	// The messages about the rewards are counted after the server has had time to send them.
	Time::Advance(0.1f);
	server->Update();

	const int64_t paid = DashCoins("daily_task_system_reward");
	EXPECT_GE(paid, PLAYED_BET / 2);
	EXPECT_LE(paid, PLAYED_BET);
}

// The day's tasks come between the spins of a long one, with bets of their own.
TEST_F(MachineTasksTest, TheDashPaysALongTaskByItsOwnBetsAfterMidnight)
{
	constexpr int DAILY_TASKS = 3, HUNDRED_SPINS = 4;
	constexpr int64_t LOW_BET = 10'000, HIGH_BET = 1'000'000;
	OpenDash();

	// The dash below was last played yesterday. On a Thursday, yesterday belongs to the same week,
	// so the long task goes on and just the day's tasks are new.
	SkipToWeekday(ServerDay::THURSDAY);
	// One spin is missing from the hundred. With 99 high bets and a low one the average is
	// 990,100; the other way round it is 19,900. The payment must follow this average and not the
	// last bet.
	for(auto [before, now] : {pair(HIGH_BET, LOW_BET), {LOW_BET, HIGH_BET}}) {
		server->account.Write(Saved::DAILY_DASH,
			{
				.week = ServerDay::WeekNumber(server->Now()),
				.day = ServerDay::DayNumber(server->Now()) - 1,
				.daily = {.taskIndex = DAILY_TASKS},
				.super = {.taskIndex = HUNDRED_SPINS, .done = 99, .usualBet = LOW_BET, .betSum = 99 * before, .spinCount = 99},
			});

		received.clear();
		// Plays until the long task is finished, as the day's tasks may need some spins first. The
		// limit of 100 ends the loop if it never is.
		for(int i = 0; i < 100 && server->account.Read(Saved::DAILY_DASH).super.taskIndex == HUNDRED_SPINS; ++i)
			SpinReport{.gameId = MachineNumber::LION_GOLD, .bet = now, .paidBet = now, .totalWin = 20 * now, .openedFeatures = 1}
				.Send(*server);
		Time::Advance(0.1f);
		server->Update();

		const int64_t paid = DashCoins("daily_task_system_super_reward");
		EXPECT_EQ(paid > 5 * HIGH_BET, before == HIGH_BET) << paid;
		EXPECT_GT(paid, 0);
	}
}

// One letter for each reward, and none for collected ones.
TEST_F(MachineTasksTest, UnclaimedRewardsComeByMail)
{
	Account &account = server->account;
	// The test begins on a fresh day, and the counters are then raised far enough for several
	// rewards, of which just some are collected.
	BeginNextDay();
	DailyValues::Count(account, server->Now(), DailyValues::FISH, 1000);
	DailyValues::Count(account, server->Now(), DailyValues::TABLE_WINS, 100'000'000);
	DailyValues::Count(account, server->Now(), DailyValues::MINUTES, 500);

	EXPECT_EQ(Ask("activity_fish", "theme_get_task_reward", {{"theme_task_id", "1"}}), 0);
	// The second claim is refused with 1, so the letter must leave this reward out later.
	EXPECT_EQ(Ask("activity_fish", "theme_get_task_reward", {{"theme_task_id", "1"}}), 1);
	EXPECT_EQ(Ask("activity_fish", "theme_get_task_reward", {{"theme_task_id", "s1"}}), 0);
	DailyValues::Count(account, server->Now(), DailyValues::SHOTS, 10'000);
	EXPECT_EQ(Ask("daily_quest", "reward", {{"rewardLevel", 1}}), 0);
	for(int i = 0; i < 3; ++i)
		EXPECT_EQ(Ask("game", "monopoly_move"), 0);
	account.Write(Saved::REGATTA_CATCHES, {{"1", 400}});

	// Nothing may be sent while the day lasts, as the player can still collect it himself.
	for(const char *from : {"每日任务", "string_notice_feast", "string_dock_journey", "string_regatta_button"})
		EXPECT_EQ(CountLetters(from), 0) << from;
	const int64_t cookies = account.Count(Account::COOKIE);
	BeginNextDay();
	for(const char *from : {"每日任务", "string_notice_feast", "string_dock_journey"})
		EXPECT_EQ(CountLetters(from), 1) << from;
	EXPECT_EQ(account.Count(Account::COOKIE), cookies) << "they lie in the letter";
	// The first task and "s1" were collected, so the letter holds the 2 cookies of the second task
	// and no larger sum.
	EXPECT_NE(Letters().find(R"({"name":"item:13590","count":2})"), Text::npos) << "of the second task alone: " << Letters();

	// After four more days the regatta must have sent its letter, too, while the others must not
	// have been written again.
	for(int day = 0; day < 4; ++day)
		BeginNextDay();
	for(const char *from : {"每日任务", "string_notice_feast", "string_dock_journey", "string_regatta_button"})
		EXPECT_EQ(CountLetters(from), 1) << from;
}

TEST_F(MachineTasksTest, TheLetterIsThereEvenIfThePlayerOpensTheMailboxFirst)
{
	server->account.Write(Saved::MISSIONS,
		{
			.week = ServerDay::WeekNumber(server->Now()),
			.today = {.day = ServerDay::DayNumber(server->Now())},
			.points = 70,
		});
	Sandbox::SkipTime(7 * ServerDay::DAY_SECONDS);
	// No question about missions comes first, so opening the mailbox must itself settle the week
	// that has passed.
	EXPECT_EQ(Ask("message", "list", {{"typeid", 1}}), 0);
	EXPECT_EQ(CountLetters("string_missions"), 1);
}

TEST_F(MachineTasksTest, StepsOfTheContestThatWereNotCollectedComeByMail)
{
	Account &account = server->account;
	// Without a saved season, the next call starts one by the settings written here: the contest,
	// for 200 seconds.
	account.Remove(Season::STATE);
	account.Write(TestSettings::CONTEST, "competition");
	account.Write(TestSettings::SEASON_SECONDS, 200);
	Season::Settle(*server).AddItems({}, 15 + 45);
	EXPECT_EQ(Season::Settle(*server).ClaimTaskReward().At(0).At("count").As<int64_t>(), 8 + 10);
	// This raises the total from 60 to 240 items. The steps reached by it are left uncollected on
	// purpose and must come as 27 diamonds.
	Season::Settle(*server).AddItems({}, 80 + 100);

	// 300 seconds are more than the season lasts, so nothing can be claimed any more and the
	// letter has to bring the rest.
	Sandbox::SkipTime(300);
	EXPECT_FALSE(Season::Settle(*server).ClaimTaskReward());
	EXPECT_NE(Letters().find(R"({"name":"user:diamond","count":27})"), Text::npos) << Letters();
}

TEST_F(MachineTasksTest, ADrawThatAPurchaseHasBroughtIsThereOnTheNextDay)
{
	Account &account = server->account;
	auto draws = [&] {
		EXPECT_EQ(Ask("game", "get_magicbox_info"), 0);
		for(const Json &message : received) {
			if(Json res = message.At("result").At("res"); res && res.Has("slotTimes"))
				return res.At("slotTimes").As<int>();
		}
		return NO_ANSWER;
	};

	const int before = draws();
	// Three dollars more than before are worth one draw. It is first asked for on the next day and
	// must still be there.
	account.Write(Saved::DOLLARS_PAID, account.Read(Saved::DOLLARS_PAID) + 3);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	EXPECT_EQ(draws(), before + 1);
	// Asking again must neither use up the draw nor add another.
	EXPECT_EQ(draws(), before + 1);
}

TEST_F(MachineTasksTest, MissionsBringHammersAndPigsBreakOnSundaysOnly)
{
	SkipToWeekday(ServerDay::WEDNESDAY);
	EXPECT_NE(Ask("hall", "task_system_get_daily_reward"), 0);
	// Each mission is collected before the next one is played, so none of them is finished ahead.
	for(int mission = 0; mission < 3; ++mission) {
		Spin(20);
		EXPECT_EQ(Ask("hall", "task_system_get_daily_reward"), 0);
	}
	EXPECT_NE(Ask("hall", "task_system_get_daily_reward"), 0) << "that was the last one";
	EXPECT_NE(Ask("hall", "task_system_get_week_reward", {{"reward_id", 1}}), 0) << "too few points";
	const Json gold{{"reward_id", 4}, {"piggy_type", 1}};
	// On a Wednesday the pig is refused with 2, although there are hammers by now. On Sunday the
	// same code tells that none is left.
	EXPECT_EQ(Ask("hall", "lucky_piggy_get_reward", gold), 2);

	SkipToWeekday(ServerDay::SUNDAY);
	const int64_t before = Coins();
	EXPECT_EQ(Ask("hall", "lucky_piggy_get_reward", gold), 0);
	EXPECT_GT(Coins(), before);
	EXPECT_EQ(Ask("hall", "lucky_piggy_get_reward", {{"reward_id", 5}, {"piggy_type", 1}}), 2) << "no hammer is left";

	// If the player is away on Sunday, his hammers are used for him, once.
	SkipToWeekday(ServerDay::SATURDAY);
	for(int mission = 0; mission < 3; ++mission) {
		Spin(20);
		EXPECT_EQ(Ask("hall", "task_system_get_daily_reward"), 0);
	}

	// Counts by the text of the letter and not by its sender, unlike CountLetters.
	auto pigLetters = [&] {
		const vector<Letter> letters = server->account.Read(Mailbox::LETTERS);
		return ranges::count(letters, Text("string_letter_pigs"), &Letter::text);
	};

	// Includes the letter about the silver pig of the week before.
	const auto earlier = pigLetters();
	// From Saturday to Tuesday, so Sunday passes without a visit. Opening the mailbox twice must
	// bring one letter in all.
	Sandbox::SkipTime(3 * ServerDay::DAY_SECONDS);
	for(int time : {1, 2}) {
		Ask("message", "list", {{"typeid", 1}});
		EXPECT_EQ(pigLetters(), earlier + 1) << time;
	}
}

// A player who comes once a week, on any weekday, meets each event within half a year.
TEST_F(MachineTasksTest, NoEventKeepsToOneWeekday)
{
	constexpr int HALF_YEAR_WEEKS = 26, BEST = CannonLevel::X25000;
	server->account.Write(Saved::BEST_CANNON, BEST);
	Timetable::SetDay(server->account, server->Now(), 1);
	for(const Text &event : Timetable::Events()) {
		for(int weekday = 0; weekday < 7; ++weekday) {
			int met = 0;
			// The clock stands still, and later times are just asked about, from 7 to 188 days
			// ahead. Weekday 0 is therefore the weekday on which the test runs, not a fixed one.
			for(int week = 1; week <= HALF_YEAR_WEEKS; ++week)
				met += Timetable::IsOpen(server->account, server->Now() + double((week * 7 + weekday) * ServerDay::DAY_SECONDS), event);
			EXPECT_GT(met, 0) << event << " for who comes each week on his day " << weekday;
		}
	}
}

TEST_F(MachineTasksTest, TheHallHearsAtOnceThatTheTimeOfTheQuestIsUp)
{
	enum { PLAYS = 2, OVER };
	// The end has long passed, so one request for data must move the quest from 2 to 3.
	server->account.Write(SavedValue<Json>{"quest"}, {{"part", int(PLAYS)}, {"ends", 1}});
	server->Ask("game", "data");
	EXPECT_EQ(DataFiller(server->account, server->Now(), {}).Fill("$questGuide").At("step").As<int>(), OVER);
}

TEST_F(MachineTasksTest, TheQuestLeadsFromMachineToMachineAndPaysEachChestOnce)
{
	EXPECT_NE(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0) << "who has played for a while has none";
	FortuneQuest::Begin(server->account);

	// The coins that the server has last announced for that chest.
	auto announcedCoins = [&](int chest) {
		// Keeps the last announcement among the messages since the latest Ask, and returns 0 if
		// there was none.
		int64_t coins = 0;
		for(const Json &message : received) {
			if(message.At("cmd").ToText() == "fortune_quest" && message.At("result").Has("info"))
				coins = message.At("result").At("info").At("task_list").At(chest).At("rewards").At(0).At("count").As<int64_t>();
		}
		return coins;
	};

	int64_t before = Coins();
	EXPECT_EQ(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0);
	EXPECT_NE(Ask("game", "slot_do_novice_guide", {{"step", 1}}), 0);
	// The guide was asked for twice, and the exact sum shows that it was paid once.
	EXPECT_EQ(Coins(), before + 50'000);

	for(int lesson : {1, 2}) {
		// Refused for lack of spins. In the second round this also shows that the lesson before
		// has left none over.
		EXPECT_NE(Ask("game", "slot_do_novice_task", {{"task_id", lesson}}), 0);
		Spin(3);
		EXPECT_EQ(Ask("game", "slot_do_novice_task", {{"task_id", lesson}}), 0);
	}

	for(auto [game, task] : {pair(MachineNumber::LION_GOLD, 101), {MachineNumber::DRAGON_DRUM, 102}, {MachineNumber::DRAGON_DANCE, 103}}) {
		// Ten spins at a machine other than the task's own, which must not open its chest.
		Spin(10, game == MachineNumber::LION_GOLD ? MachineNumber::DRAGON_DANCE : MachineNumber::LION_GOLD);
		EXPECT_NE(Ask("game", "slot_fq_get_rewards", {{"task_id", task}}), 0) << "that was another machine";
		Spin(10, game);
		Ask("hall", "get_slot_game_list");
		// Read before the claim, because Ask clears the messages. The later comparison then sees
		// just what was announced along with the payment.
		const int64_t promised = announcedCoins(task - 101);
		// A stronger cannon raises only the next promise.
		Economy::SetBestCannon(server->account, CannonLevel::X900 + task - 90);
		before = Coins();
		EXPECT_EQ(Ask("game", "slot_fq_get_rewards", {{"task_id", task}}), 0);
		EXPECT_EQ(Coins(), before + promised);
		EXPECT_GE(promised, 100'000);
		EXPECT_GT(announcedCoins(task - 101), promised);
		EXPECT_NE(Ask("game", "slot_fq_get_rewards", {{"task_id", task}}), 0);
	}
}
