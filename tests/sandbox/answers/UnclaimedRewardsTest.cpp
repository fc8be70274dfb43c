/*
 * Checks that rewards which a player has earned but not claimed arrive by mail, once each. The
 * tests write the day's counts or play, claim a part of the rewards, and then move the clock past
 * the end of the day or the season. The mailbox is compared before and after, so that neither
 * claimed rewards nor repeated letters slip in.
 */
#include "sandbox/account/TestSettings.h"
#include "sandbox/answers/season/Season.h"
#include "sandbox/calendar/DailyValues.h"
#include "tests/sandbox/MachinePlayer.h"

using namespace std;
using namespace Rivu;

struct UnclaimedRewardsTest : MachinePlayer {};

// One mail for each reward, and none for claimed ones.
TEST_F(UnclaimedRewardsTest, ComeByMailOnce)
{
	Account &account = server->account;
	BeginNextDay();
	// Far more than a day of play, to finish tasks without playing for them.
	DailyValues::Count(account, server->Now(), DailyValues::FISH, 1000);
	DailyValues::Count(account, server->Now(), DailyValues::TABLE_WINS, 100'000'000);
	DailyValues::Count(account, server->Now(), DailyValues::MINUTES, 500);

	EXPECT_EQ(Ask("activity_fish", "theme_get_task_reward", {{"theme_task_id", "1"}}), 0);
	// A reward that was claimed by hand is refused the second time, and must be missing from the
	// letter as well.
	EXPECT_EQ(Ask("activity_fish", "theme_get_task_reward", {{"theme_task_id", "1"}}), Sandbox::REFUSED);
	EXPECT_EQ(Ask("activity_fish", "theme_get_task_reward", {{"theme_task_id", "s1"}}), 0);
	DailyValues::Count(account, server->Now(), DailyValues::SHOTS, 10'000);
	EXPECT_EQ(Ask("daily_quest", "reward", {{"rewardLevel", 1}}), 0);
	for(int i = 0; i < 3; ++i)
		EXPECT_EQ(Ask("game", "monopoly_move"), 0);
	// Unlike the others, the regatta isn't expected in the mail on the next day, but within the
	// five days that this test covers.
	account.Write(Saved::REGATTA_CATCHES, {{"1", 400}});

	for(const char *from : {"每日任务", "string_notice_feast", "string_dock_journey", "string_regatta_button"})
		EXPECT_EQ(CountMails(from), 0) << from;
	const int64_t cookies = account.Count(ItemId::COOKIE);
	BeginNextDay();
	for(const char *from : {"每日任务", "string_notice_feast", "string_dock_journey"})
		EXPECT_EQ(CountMails(from), 1) << from;
	// A letter only holds the cookies. The account gets none of them by its arrival.
	EXPECT_EQ(account.Count(ItemId::COOKIE), cookies) << "they lie in the letter";
	EXPECT_NE(Mails().find(R"({"name":"item:13590","count":2})"), Text::npos) << "of the second task alone: " << Mails();

	for(int day = 0; day < 4; ++day)
		BeginNextDay();
	for(const char *from : {"每日任务", "string_notice_feast", "string_dock_journey", "string_regatta_button"})
		EXPECT_EQ(CountMails(from), 1) << from;
}

TEST_F(UnclaimedRewardsTest, StepsOfTheContestThatWereNotCollectedComeByMail)
{
	Account &account = server->account;
	// Drops the saved season, so that the next one begins under the settings written below.
	account.Remove(Saved::SEASON);
	account.Write(TestSettings::DROPS, "season");
	account.Write(TestSettings::SEASON_SECONDS, 200);
	Season::Settle(*server).AddItems({}, 15 + 45);
	// One claim pays both steps that 60 items have reached, 8 and 10 diamonds.
	EXPECT_EQ(Season::Settle(*server).ClaimTaskReward().At(0).At("count").As<int64_t>(), 8 + 10);
	Season::Settle(*server).AddItems({}, 80 + 100);

	// Longer than the 200 seconds of the season. Nothing can be claimed by hand any more, and the
	// letter holds 27 diamonds for the later steps, without the 18 already paid.
	Sandbox::SkipTime(300);
	EXPECT_FALSE(Season::Settle(*server).ClaimTaskReward());
	EXPECT_NE(Mails().find(R"({"name":"user:diamond","count":27})"), Text::npos) << Mails();
}

TEST_F(UnclaimedRewardsTest, AThrowAfterMidnightCountsForTheNewDay)
{
	BeginNextDay();
	for(int i = 0; i < 2; ++i)
		EXPECT_EQ(Ask("game", "monopoly_move"), 0);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	// The third throw in all, but the first of its day. Counted with the two before, it would
	// complete the journey and bring a letter.
	EXPECT_EQ(Ask("game", "monopoly_move"), 0);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	Ask("message", "list", {{"typeid", 1}});
	EXPECT_EQ(CountMails("string_dock_journey"), 0) << "no day had three throws";
}
