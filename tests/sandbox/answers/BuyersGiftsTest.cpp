/*
 * Checks that gifts for buyers are refused before their day, and that a purchase brings one more
 * draw on the day after it.
 */
#include "sandbox/calendar/Timetable.h"
#include "tests/sandbox/MachinePlayer.h"

using namespace std;
using namespace Rivu;

struct BuyersGiftsTest : MachinePlayer {};

TEST_F(BuyersGiftsTest, WaitForTheirDay)
{
	constexpr int BEFORE = 2, OPEN = 7;
	Account &account = server->account;
	account.Write(Saved::PURCHASES, 1);
	account.Write(Saved::DOLLARS_PAID, 100);
	// The same account asks on both days, so a refusal on day 2 must not use up the gift of day 7.
	for(int day : {BEFORE, OPEN}) {
		Timetable::SetDay(account, server->Now(), day);
		for(auto [cmd, action] : {pair("slots_seven_days_gift", "get_rewards"), {"s_accumulate_charge", "get_rewards_by_all"}})
			EXPECT_EQ(Ask(cmd, action) == 0, day == OPEN) << cmd << " on day " << day;
	}
}

TEST_F(BuyersGiftsTest, ADrawThatAPurchaseHasBroughtIsThereOnTheNextDay)
{
	Account &account = server->account;
	auto draws = [&] {
		EXPECT_EQ(Ask("game", "get_magicbox_info"), 0);
		for(const Json &message : received) {
			// The first message that has slotTimes counts.
			if(Json res = message.At("result").At("res"); res && res.Has("slotTimes"))
				return res.At("slotTimes").As<int>();
		}
		return NO_ANSWER;
	};

	const int before = draws();
	account.Write(Saved::DOLLARS_PAID, account.Read(Saved::DOLLARS_PAID) + 3);
	Sandbox::SkipTime(ServerDay::DAY_SECONDS);
	EXPECT_EQ(draws(), before + 1);
	// Asking again on the same day must not add another draw.
	EXPECT_EQ(draws(), before + 1);
}
