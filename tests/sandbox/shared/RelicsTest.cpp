/*
 * Measures what each gift pays with and without a relic, and expects the relic at its highest
 * level to add 8 percent to every promised gift and nothing to the bought throw. Each measurement
 * builds its own server, brings the account into a state in which the gifts are due, sends one
 * request and returns the difference in coins. The test takes both measurements on the same day
 * and compares them by their ratio. That ratio means something only while the two runs differ in
 * nothing but the relic's level, so setup and random seed have to stay identical.
 */
#include "sandbox/shared/Relics.h"
#include "engine/core/Random.h"
#include "sandbox/Sandbox.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/answers/gifts/Festival.h"
#include "sandbox/answers/gifts/MonthCard.h"
#include "sandbox/answers/gifts/MonthlySignIn.h"
#include "sandbox/answers/hall/SlotsDice.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/FreeCoinState.h"
#include "tests/sandbox/GameTables.h"

using namespace std;
using namespace Rivu;

namespace {
// The name only labels a failure. The request is the whole message as JSON text, in which "$day"
// stands for the day's number. Where isPromised is false, the relic must leave the payment as it
// is.
struct RequestedGift {
	const char *name, *request;
	bool isPromised = true;
};

// The coins that the gift pays on this day to a player to whom all gifts are due.
int64_t CoinsPaidFor(const RequestedGift &gift, int day, int relicLevel)
{
	// Seeded before the server exists, so that its construction and the login draw the same
	// numbers in both runs.
	Random::Seed(1);
	Obj<Sandbox> server = New<Sandbox>();
	Account &account = server->account;
	account.ResetToFirstVisit();
	Timetable::SetDay(account, server->Now(), day);
	server->Ask("bind_user", "");

	const int today = ServerDay::DayNumber(server->Now());
	account.Write(Relics::SavedLevel(ItemId::RELIC_BASIN), relicLevel);
	account.Write(Saved::CATCHES, 10);
	account.Write(Saved::MONTH_CARD, {.endDay = today + 9});
	account.Write(Saved::LOBBY_FREE_COINS, {.giftsTowardsDice = 5, .giftsTowardsWheel = 4});
	account.Write(Saved::SLOTS_DICE, {.boughtThrows = 1});
	account.Write(TestSettings::DICE, "123");
	// The last day of each calendar pays coins.
	account.Write(Saved::FESTIVAL_GIFTS, {.claimedCount = 6});
	// Yesterday as the last signed day leaves today's sign-in open, and it becomes the seventh.
	account.Write(Saved::SIGN_IN_CALENDAR, {.signedDays = 6, .lastSignedDay = today - 1});
	DailyValues::Count(account, server->Now(), DailyValues::FISH, 1000);
	DailyValues::Count(account, server->Now(), DailyValues::SHOTS, 10'000);

	// Read after the login and the setup, so that only the request itself can change the result.
	const int64_t before = account.Coins();
	// Seeded again, so that the prize doesn't depend on how many numbers were drawn during the
	// setup.
	Random::Seed(1);
	// The quotes are part of the replaced text, so "msgid": "$day" turns into a bare number, not a
	// string.
	server->OnRequest(Json::Parse(Texts::Replace(gift.request, "\"$day\"", to_string(today))));
	return account.Coins() - before;
}
}

struct RelicsTest : GameTables {};

// The relic's text promises more coins for gifts, goals and free coins. Each of them has to pay that much more, but no purchase.
TEST_F(RelicsTest, ARelicAddsToEachGiftThatItPromises)
{
	constexpr RequestedGift GIFTS[] = {
		{"calendar", R"({"cmd": "month_checkin_fish", "params": {"action": "checkin_new"}})"},
		{"festival", R"({"cmd": "game", "params": {"action": "new_year_checkin_reward", "checkin_id": 7}})"},
		{"free coins", R"({"cmd": "game", "params": {"action": "get_free_coin_rewards", "type": 1}})"},
		{"their die", R"({"cmd": "game", "params": {"action": "get_free_coin_rewards", "type": 2}})"},
		{"the hall's", R"({"cmd": "game", "params": {"action": "slot_get_free_coin_rewards", "type": 1}})"},
		{"the shop's", R"({"cmd": "game", "params": {"action": "get_rewards_by_store_free_chip"}})"},
		{"free pack", R"({"cmd": "game", "params": {"action": "gift_store_free_get"}})"},
		{"push gift", R"({"cmd": "game", "params": {"action": "get_push_gift_reward"}})"},
		{"month card", R"({"cmd": "game", "params": {"action": "member_daily_reward"}})"},
		{"daily dice", R"({"cmd": "slots_login_reward", "params": {"action": "do_lottery_by_free"}})"},
		{"golden dice", R"({"cmd": "slots_login_reward", "params": {"action": "do_lottery_by_pay"}})", false},
		{"coin letter", R"({"cmd": "slot_inbox", "params": {"action": "receive", "msgid": "$day"}})"},
		{"captain's die", R"({"cmd": "activity_fish", "params": {"action": "captain", "game": "die"}})"},
		{"captain's wheel", R"({"cmd": "activity_fish", "params": {"action": "captain", "game": "wheel"}})"},
		{"box of the day", R"({"cmd": "daily_quest", "params": {"action": "reward", "rewardLevel": 1}})"},
		{"goal", R"({"cmd": "game", "params": {"action": "get_achievement_reward", "achievement_id": 1}})"},
	};

	for(const RequestedGift &gift : GIFTS) {
		// Some gifts are due on certain days only.
		constexpr int FIRST_DAY = 7, DAYS = 14;
		int64_t plain = 0, raised = 0;
		// Stops at the first day on which the gift pays without the relic. If none of the days 7
		// to 20 does, plain stays 0 and the check below fails with the gift's name.
		for(int day = FIRST_DAY; day < FIRST_DAY + DAYS && !plain; ++day) {
			plain = CoinsPaidFor(gift, day, 0);
			raised = CoinsPaidFor(gift, day, Relics::HIGHEST_LEVEL);
		}
		EXPECT_GT(plain, 0) << gift.name;
		// The tolerance allows for rounding to whole coins: a gift of 1000 may become 1078 to
		// 1082. The division is done in floating point, so a plain of 0 fails the check and
		// doesn't end the program.
		EXPECT_NEAR(double(raised) / double(plain), gift.isPromised ? 1.08 : 1, 0.002) << gift.name;
	}
}
