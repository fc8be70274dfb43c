/*
 * Checks what gifts are worth, measured in shots of the player's cannon, in usual bets and in
 * shares of the balance. Most tests prepare the account by writing saved values or daily counters,
 * move the clock, and then compare what a request pays or what Economy computes. The order
 * matters: a promise is read before the clock, the cannon or the bets change, and compared
 * afterwards. The last tests look at claims after the clock was set back, at reading without side
 * effects, and at the calendar of sign-ins.
 */
#include "StrongPlayer.h"
#include "sandbox/answers/activities/CookieFeast.h"
#include "sandbox/answers/activities/FeastProgress.h"
#include "sandbox/answers/gifts/MonthCard.h"
#include "sandbox/answers/gifts/MonthlySignIn.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/ConfigTables.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/Levels.h"
#include "sandbox/shared/MachineNumber.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/SpareItems.h"
#include "sandbox/shared/SpinReport.h"
#include "sandbox/shared/WeaponCards.h"

using namespace std;
using namespace Rivu;

struct GiftsTest : StrongPlayer {
	// Reports spins without a machine. Each one raises the day's counter and sends a report
	// without a win, in which the bet is paid in full.
	void Spin(int times, int64_t bet)
	{
		while(times--) {
			DailyValues::Count(server->account, server->Now(), DailyValues::SPINS);
			SpinReport{.gameId = MachineNumber::LION_GOLD, .bet = bet, .paidBet = bet}.Send(*server);
		}
	}
};

TEST_F(GiftsTest, GiftsAreWorthFiveShotsOfAStrongCannon)
{
	const int64_t least = 5 * ConfigTables::WeaponCost(STRONG);
	const tuple<const char *, const char *, Json> GIFTS[] = {
		{"get_share_info", "share_complete_reward", {}},
		{"game", "get_push_gift_reward", {}},
		{"game", "get_rewards_by_store_free_chip", {}},
		{"game", "gift_store_free_get", {}},
		{"game", "new_year_checkin_reward", {{"checkin_id", 1}}},
		{"game", "get_free_coin_rewards", {{"type", 1}}},
		{"game", "get_pinball_path", {{"b_pos", 2}}},
		{"game", "slot_get_free_coin_rewards", {{"type", 1}}},
		{"store_fish", "buy", {{"prodId", "MEDALX10X01"}}},
	};

	// A row without parameters holds an empty document, for which an empty object is sent.
	for(const auto &[cmd, action, params] : GIFTS)
		EXPECT_GE(GainOf(cmd, action, params ? params : Json::Object()), least) << action;
}

TEST_F(GiftsTest, GiftsHaveTheLaserForTheCannon)
{
	constexpr int BEST = CannonLevel::X100000, BELL = ItemId::RELIC_BELL;
	Account &account = server->account;
	for(int weapon : {WEAK, STRONG, BEST}) {
		account.Write(Saved::BEST_CANNON, weapon);
		// Refilled for each cannon, so that the purchase can't fail for lack of medals.
		account.Set(CurrencyId::MEDALS, 1000);

		// Asked after the cannon was written, because the right laser depends on it.
		const int laser = WeaponCards::LaserForGift(account);
		const int64_t before = account.Count(laser);
		server->Ask("store_fish", "buy", {{"prodId", "MEDALX200X06"}});
		EXPECT_EQ(account.Count(laser), before + 5) << weapon;
		// With all the pieces that the relic needs, a further one would be spare, so the laser
		// must come instead.
		account.Set(ItemId::RELIC_BELL, Relics::PiecesMissing(account, BELL));
		EXPECT_EQ(SpareItems::RelicOrLaser(account, BELL), laser) << weapon;
	}
}

TEST_F(GiftsTest, GiftsForPlayingAreWorthManyShots)
{
	constexpr int LEVEL = 275;
	Account &account = server->account;
	NextDay();
	const int64_t shot = ConfigTables::WeaponCost(STRONG);
	for(DailyValues::Counter task : {DailyValues::MINUTES, DailyValues::SPINS})
		DailyValues::Count(account, server->Now(), task, 100);
	EXPECT_GE(GainOf("daily_quest", "reward", {{"rewardLevel", 1}}), 10 * shot);

	account.Set(ItemId::TORPEDO_SHARK, 1);
	EXPECT_GE(GainOf("game", "hitNian", {{"hitTimes", 1}}), 6 * shot);

	// One stake is left, so the first call ends this level and the server itself sets the stakes
	// of the next. The second call pays exactly those. The coins are read in between, so the gain
	// is that of one whole level.
	account.Write(Saved::LEVEL_PROGRESS, {.level = LEVEL, .stakesLeft = 1});
	Levels::AddStake(*server, 1);
	const int64_t coins = account.Coins();
	Levels::AddStake(*server, account.Read(Saved::LEVEL_PROGRESS).stakesLeft);
	EXPECT_GE(account.Coins() - coins, 20 * shot);
}

// A stronger cannon or higher bets raise gifts on the same day, and low bets don't reduce what a window has promised.
TEST_F(GiftsTest, GiftsGrowWithTheCannonAndTheBetOfTheSameDay)
{
	constexpr int64_t BET = 5'000'000;
	Account &account = server->account;

	NextDay();
	const int64_t promised = Economy::ScaledGift(account, 10'000);
	Economy::SetBestCannon(account, STRONG + 5);
	const int64_t byCannon = Economy::ScaledGift(account, 10'000);
	EXPECT_GE(byCannon, 20 * ConfigTables::WeaponCost(STRONG + 5));
	EXPECT_GT(byCannon, promised);

	// The spins of all calls add up, as no new day begins in between.
	auto giftAfter = [&](int spins, int64_t bet) {
		Spin(spins, bet);
		return Economy::ScaledGift(account, 10'000);
	};

	EXPECT_EQ(giftAfter(1, BET), byCannon) << "one dear spin";
	Afford(BET);
	const int64_t byBet = giftAfter(100, BET);
	EXPECT_GT(byBet, BET);
	// The average bet of the day falls from 5,000,000 to about 1,260,000, which is (101 *
	// 5,000,000 + 300 * 1000) / 401, but the gift must stay exactly the same.
	EXPECT_EQ(giftAfter(300, 1000), byBet);
}

// Windows promise gifts for the coming days, also to who then plays for lower bets.
TEST_F(GiftsTest, GiftsAreWorthAsMuchLaterAndInAMailAsInTheirWindow)
{
	constexpr int SPINS = 200;
	constexpr int BET = 10'000'000;
	constexpr int PRIZE = 10'000;

	Account &account = server->account;
	Timetable::SetDay(account, server->Now(), 2);
	server->Ask("bind_user", "");
	Afford(BET);
	// Writes a day of 200 spins at 10,000,000 straight into the counters. The stakes are
	// 2,000,000,000, close to the limit of an int, so the product is taken in 64 bits.
	DailyValues::Count(account, server->Now(), DailyValues::SPINS, SPINS);
	DailyValues::Count(account, server->Now(), DailyValues::MACHINE_STAKES, int64_t(SPINS) * BET);

	NextDay();
	server->Ask("bind_user", "");
	account.Write(Saved::REGATTA_CATCHES, {{"1", 400}});
	DailyValues::Count(account, server->Now(), DailyValues::FISH);

	// Both sums are noted before the pause. No spin follows, so the days without play must not
	// lower them.
	const int64_t promised = Economy::ScaledGift(account, PRIZE);
	const int64_t bought = Economy::PurchaseCoins(account, PRIZE);
	Sandbox::SkipTime(9 * ServerDay::DAY_SECONDS);
	NextDay();
	EXPECT_EQ(Economy::ScaledGift(account, PRIZE), promised);
	EXPECT_EQ(Economy::PurchaseCoins(account, PRIZE), bought);

	Text left;
	for(const SavedMail &mail : account.Read(Mailbox::MAILS)) {
		if(mail.text == "string_letter_regatta")
			left = mail.gifts.Dump();
	}
	// The letter about the regatta is written after the pause, but must carry the sum that was
	// promised before it.
	EXPECT_NE(left.find("\"count\":" + to_string(promised)), Text::npos) << promised << " in " << left;
}

TEST_F(GiftsTest, GiftsGrowWithTheBalance)
{
	constexpr int64_t WALLET = 6000 * 30'000;
	Account &account = server->account;
	account.Write(Saved::BEST_CANNON, STRONG + 1);
	// Adds the difference, so the balance is exactly 180,000,000. The bounds below are then
	// 360,000 for the small gift, and 1,260,000 to 9,000,000 for the large one.
	account.Add(CurrencyId::COINS, WALLET - account.Coins());
	NextDay();
	EXPECT_GE(Economy::ScaledGift(account, 3000), WALLET * 2 / 1000);
	EXPECT_GE(Economy::ScaledGift(account, 300'000), WALLET * 7 / 1000);
	EXPECT_LE(Economy::ScaledGift(account, 300'000), WALLET * 5 / 100);
}

TEST_F(GiftsTest, GiftsFollowTheUsualBetAndNotASingleDearSpin)
{
	constexpr int64_t BET = 1'000'000;
	Account &account = server->account;
	account.Write(Saved::BEST_CANNON, WEAK);
	NextDay();

	// Returns the gift on the day after those spins. Its base is 0, so what remains comes from the
	// account and not from the size of the gift.
	auto afterADayOf = [&](int spins) {
		Spin(spins, BET);
		NextDay();
		return Economy::ScaledGift(account, 0);
	};

	const int64_t without = afterADayOf(0);
	EXPECT_LE(afterADayOf(1), max(without, BET / 50));
	// The same 200 spins may bring at most 20,000, or what came without any, until Afford has been
	// called. After that they must bring 500,000 or more.
	EXPECT_LE(afterADayOf(200), max(without, BET / 50)) << "it would soon take all that the player has";
	Afford(BET);
	EXPECT_GE(afterADayOf(200), BET / 2);
}

TEST_F(GiftsTest, GiftsAreNotLockedByAClockThatOnceStoodAhead)
{
	constexpr double YEAR_SECONDS = 365 * ServerDay::DAY_SECONDS;
	Account &account = server->account;
	const pair<const char *, Json> GIFTS[] = {
		{"get_free_coin_rewards", {{"type", 1}}},
		{"slot_get_free_coin_rewards", {{"type", 1}}},
		{"member_daily_reward", Json::Object()},
	};
	// The card lasts 800 days, so it is valid on both sides of the jump by a year and can't be the
	// reason for a refusal.
	account.Write(Saved::MONTH_CARD, {.endDay = ServerDay::DayNumber(server->Now()) + 800});
	for(int i = 0; i < 3; ++i, NextDay())
		server->Ask("month_checkin_fish", "checkin_new");

	const int days = account.Read(Saved::SIGN_IN_CALENDAR).signedDays;
	// The gifts are now claimed on a date a year ahead. When the clock is back, those claims lie
	// in the future and must not count as today's.
	Sandbox::SkipTime(YEAR_SECONDS);
	for(const auto &[action, params] : GIFTS)
		EXPECT_GT(GainOf("game", action, params), 0) << action;
	server->Ask("month_checkin_fish", "checkin_new");

	Sandbox::SkipTime(-YEAR_SECONDS);
	for(const auto &[action, params] : GIFTS)
		EXPECT_GT(GainOf("game", action, params), 0) << action;
	server->Ask("month_checkin_fish", "checkin_new");
	// Two requests to sign in have followed since the count was noted, one of them in the year
	// ahead, yet the count may be just one higher.
	EXPECT_EQ(account.Read(Saved::SIGN_IN_CALENDAR).signedDays, days + 1);
}

// Documents share their content: whoever changes a copy of a saved value changes the value.
TEST_F(GiftsTest, LookingAtTheFeastAndAtRedDotsChangesNoSavedValue)
{
	Account &account = server->account;
	// The list of purchases has an entry, so a page that changed it in place would be found by
	// comparing the dumps.
	account.Write(Saved::FEAST, {.earnedCookies = 5, .rewardedCookies = 5, .day = 1, .boughtToday = {{"prize1", 1}}});
	const Text before = account.SavedValues().Dump();
	for(const char *page : CookieFeast::PAGES)
		CookieFeast::Page(account, server->Now(), page, 0);
	server->Feature<RedDots>().ToJson();
	EXPECT_EQ(account.SavedValues().Dump(), before);
}

TEST_F(GiftsTest, TheCalendarBringsAsManyCrystalsOfEachColour)
{
	constexpr int DAYS = 60;
	Account &account = server->account;
	vector<int64_t> crystals;
	for(int i = 0; i < DAYS; ++i, NextDay())
		server->Ask("month_checkin_fish", "checkin_new");
	for(int colour : {ItemId::CRYSTAL_PURPLE, ItemId::CRYSTAL_BLUE, ItemId::CRYSTAL_YELLOW, ItemId::CRYSTAL_RED})
		crystals.push_back(account.Count(colour));
	// At least two crystals a day of each colour on average, and no colour more than 40 ahead of
	// another after 60 days.
	EXPECT_GE(ranges::min(crystals), 120);
	EXPECT_LE(ranges::max(crystals) - ranges::min(crystals), 40);
}
