/*
 * Plays the missions of the day against a sandbox server by sending requests and moving its clock.
 * The tests spin to make progress, claim rewards through the hall, and then read the answers, the
 * account or the mailbox. Some write the saved missions directly, so that a chest is within reach
 * without days of play. The weekday matters: rewards of the week, hammers and pigs depend on it,
 * so most tests move the clock before they spin.
 */
#include "sandbox/answers/tasks/Missions.h"

#include "client/core/RewardState.h"
#include "sandbox/shared/Relics.h"
#include "tests/sandbox/MachinePlayer.h"

using namespace std;
using namespace Rivu;

struct MissionsTest : MachinePlayer {
	// Finishes and claims the three missions of the day.
	void EndMissions()
	{
		// A claim that fails is reported, but the loop goes on, so a later check may fail as a
		// consequence of it.
		for(int mission = 0; mission < 3; ++mission) {
			Spin(20);
			EXPECT_EQ(Ask("hall", "task_system_get_daily_reward"), 0);
		}
	}
};

// A finished mission waits for a tap.
TEST_F(MissionsTest, PlayDuringAFinishedMissionCountsForTheNextOne)
{
	// The spins below fit the missions of a day whose number leaves the remainder 2: three for the
	// first mission, ten for the second.
	while(ServerDay::DayNumber(server->Now()) % 3 != 2)
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);

	Ask("hall", "task_system_get_info");
	// Asks anew on each call. Index 1 is the second mission, and its value is either a count of
	// spins or a code such as LOCKED.
	auto secondProgress = [&] {
		Ask("hall", "task_system_get_info");
		for(const Json &message : received) {
			if(Json info = message.At("result").At("info"); info && info.Has("daily_task_info"))
				return info.At("daily_task_info").At(1).At("task_process").As<int>();
		}
		return NO_ANSWER;
	};

	// Three spins finish the first mission. The other seven stay hidden behind LOCKED until its
	// reward is claimed, then show as 7, and three more make ten.
	Spin(3 + 7);
	EXPECT_EQ(secondProgress(), TaskCode::LOCKED);
	EXPECT_EQ(Ask("hall", "task_system_get_daily_reward"), 0);
	EXPECT_EQ(secondProgress(), 7);
	Spin(3);
	EXPECT_EQ(secondProgress(), TaskCode::READY);
}

TEST_F(MissionsTest, AMissionThatWasFinishedAheadComesByMail)
{
	// Without Sundays, the day skipped to is never a Monday. The loop ends after five skips at
	// most: from a Friday with the remainder 0 it passes Sunday with 2, and stops on Wednesday.
	while(ServerDay::DayNumber(server->Now()) % 3 != 2 || ServerDay::Weekday(server->Now()) == ServerDay::SUNDAY)
		Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	Ask("hall", "task_system_get_info");
	Spin(3 + 10);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	Ask("message", "list", {{"typeid", 1}});
	// Thirteen spins finished two missions, and neither was claimed.
	EXPECT_EQ(CountMails("string_missions"), 2);
}

// The last piece that a relic needs is no laser.
TEST_F(MissionsTest, AChestTellsWhatItHasPaid)
{
	Account &account = server->account;
	account.Write(Saved::MISSIONS,
		{
			.week = ServerDay::WeekNumber(server->Now()),
			.today = {.day = ServerDay::DayNumber(server->Now())},
			.points = 60,
		});
	// One piece below the number needed, so the comparison after the chest holds only if it adds
	// the last one.
	account.Set(ItemId::RELIC_BELL, Relics::PiecesMissing(account, ItemId::RELIC_BELL) - 1);

	EXPECT_EQ(Ask("hall", "task_system_get_week_reward", {{"reward_id", 1}}), 0);
	Text told;
	for(const Json &message : received) {
		if(Json result = message.At("result"); result.At("action").ToText() == "task_system_get_week_reward")
			told = result.At("rewards").Dump();
	}
	EXPECT_EQ(account.Count(ItemId::RELIC_BELL), Relics::PiecesMissing(account, ItemId::RELIC_BELL));
	EXPECT_NE(told.find(Account::NameOf(ItemId::RELIC_BELL)), Text::npos) << told;
}

TEST_F(MissionsTest, EachMissionOfADayPaysOnce)
{
	SkipToWeekday(ServerDay::WEDNESDAY);
	EXPECT_NE(Ask("hall", "task_system_get_daily_reward"), 0);
	EndMissions();
	EXPECT_NE(Ask("hall", "task_system_get_daily_reward"), 0) << "that was the last one";
	EXPECT_NE(Ask("hall", "task_system_get_week_reward", {{"reward_id", 1}}), 0) << "too few points";
}

TEST_F(MissionsTest, MissionsBringHammersAndPigsBreakOnSundaysOnly)
{
	constexpr int REFUSED = 2;
	const Json goldenPig{{"reward_id", 4}, {"piggy_type", 1}}, otherPig{{"reward_id", 5}, {"piggy_type", 1}};
	SkipToWeekday(ServerDay::WEDNESDAY);
	EndMissions();
	EXPECT_EQ(Ask("hall", "lucky_piggy_get_reward", goldenPig), REFUSED);

	SkipToWeekday(ServerDay::SUNDAY);
	const int64_t before = Coins();
	EXPECT_EQ(Ask("hall", "lucky_piggy_get_reward", goldenPig), 0);
	EXPECT_GT(Coins(), before);
	// The same missions were finished once on Wednesday, and the golden pig has used up what they
	// brought.
	EXPECT_EQ(Ask("hall", "lucky_piggy_get_reward", otherPig), REFUSED) << "no hammer is left";
}

TEST_F(MissionsTest, HammersOfAPlayerWhoIsAwayOnSundayAreUsedOnce)
{
	SkipToWeekday(ServerDay::SATURDAY);
	EndMissions();
	// From Saturday to Tuesday, so that Sunday passes without a request.
	Sandbox::SkipTime(3 * ServerDay::DAY_SECONDS);
	// The second look at the mailbox must not write the letter again.
	for(int time : {1, 2}) {
		Ask("message", "list", {{"typeid", 1}});
		const vector<SavedMail> mails = server->account.Read(Mailbox::MAILS);
		EXPECT_EQ(ranges::count(mails, Text("string_letter_pigs"), &SavedMail::text), 1) << time;
	}
}

TEST_F(MissionsTest, TheMailIsThereEvenIfThePlayerOpensTheMailboxFirst)
{
	server->account.Write(Saved::MISSIONS,
		{
			.week = ServerDay::WeekNumber(server->Now()),
			.today = {.day = ServerDay::DayNumber(server->Now())},
			.points = 70,
		});
	// The same weekday a week later, when the points belong to a week that is over. The list is
	// the first request since, so it has to bring the mail itself.
	Sandbox::SkipTime(7 * ServerDay::DAY_SECONDS);
	EXPECT_EQ(Ask("message", "list", {{"typeid", 1}}), 0);
	EXPECT_EQ(CountMails("string_missions"), 1);
}
