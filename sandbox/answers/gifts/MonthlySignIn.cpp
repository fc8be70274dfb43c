#include "MonthlySignIn.h"

#include "Festival.h"
#include "client/core/CannonLevel.h"
#include "engine/core/DateTime.h"
#include "sandbox/DataFiller.h"
#include "sandbox/account/VipStatus.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/Relics.h"
#include "sandbox/shared/Wings.h"

using namespace std;

namespace Rivu {
namespace {
	// The number of days that can be signed in this month. They count from 1.
	int DaysOfMonth(double now)
	{
		constexpr int MAX_DAYS = 30;
		using namespace std::chrono;
		DateTime today = DateTime::Utc(now);
		return min(int(unsigned((year(today.year) / today.month / last).day())), MAX_DAYS);
	}

	// Days that pay twice, with the VIP level from which on they do.
	const map<int, int> VIP_OF_DOUBLE_DAY{{3, 1}, {14, 2}, {21, 3}, {28, 4}};

	// The wings of some days: for a number of hours, in a box, or for good.
	struct WingReward {
		int item, count;
	};
	const map<int, WingReward> WINGS_OF_DAY{
		{4, {ItemId::WING_WIND, 72}},
		{11, {ItemId::WING_TIME, 72}},
		{18, {ItemId::WING_FIRE, 168}},
		{22, {ItemId::WINGBOX_ICE, 1}},
		{25, {ItemId::WING_ROYAL, Wings::PERMANENT_HOURS}},
	};

	// What the third and the sixth of each seven days give, times the number of those seven.
	const map<int, SignInReward> WEEKLY_REWARDS{{3, {ItemId::LOCK, 2}}, {6, {CurrencyId::MEDALS, 30}}};

	bool IsSpecial(int day, double now) { return day % ServerDay::WEEK_DAYS == 0 || day == DaysOfMonth(now); }

	// The rewards in a newcomer's first week: mostly coins for some shots.
	SignInReward RewardOfFirstWeek(const Account &account, int day)
	{
		if(auto reward = WEEKLY_REWARDS.find(day); reward != WEEKLY_REWARDS.end())
			return reward->second;
		if(day == ServerDay::WEEK_DAYS)
			return {ItemId::WING_WIND, 72};
		const int64_t shotCost = Economy::ShotCost(account);
		return {CurrencyId::COINS, day == 4 ? max<int64_t>(100 * shotCost, 30'000) : max<int64_t>(30 * shotCost, 10'000)};
	}

	// What has to pass before a day can be signed.
	struct Wait {
		// The next day can be signed tomorrow.
		bool isTodaySigned = false;
		// How many unsigned days come first.
		int daysBefore = 0;
	};

	// The reward of a day of the month: something for the cannon, skills, medals or wings. Special days have coins, and so have days with
	// wings that the player owns already.
	SignInReward RewardOf(const Account &account, int day, double now, Wait wait = {})
	{
		const optional<int> playerDay = Timetable::PlayerDay(account, now);
		if(day <= ServerDay::WEEK_DAYS && playerDay && *playerDay + int(wait.isTodaySigned) + wait.daysBefore <= ServerDay::WEEK_DAYS)
			return RewardOfFirstWeek(account, day);

		const int week = (day - 1) / ServerDay::WEEK_DAYS + 1;
		const SignInReward coins{CurrencyId::COINS, Economy::ScaledGift(account, 50'000 * week)};
		if(auto wings = WINGS_OF_DAY.find(day); wings != WINGS_OF_DAY.end()) {
			const auto [item, count] = wings->second;
			return Wings::OwnsPermanently(account, item) ? coins : SignInReward{item, count};
		}

		if(IsSpecial(day, now))
			return coins;
		if(auto reward = WEEKLY_REWARDS.find(day % ServerDay::WEEK_DAYS); reward != WEEKLY_REWARDS.end())
			return {reward->second.itemId, reward->second.count * week};
		if(account.Read(Saved::BEST_CANNON) >= CannonLevel::WITH_FORGE)
			return {Economy::ScarcestCrystal(account, wait.daysBefore), 10 * week};
		return {CurrencyId::DIAMONDS, 20 * week};
	}

	// The last month's calendar is kept, for a clock that stood ahead.
	const SavedValue<SignInCalendar> LAST_SIGN_IN_CALENDAR{"lastSignInCalendar"};

	bool IsOfMonth(const SignInCalendar &calendar, double now)
	{
		DateTime last = DateTime::Utc(double(calendar.lastSignedDay * ServerDay::DAY_SECONDS));
		DateTime today = DateTime::Utc(now);
		return last.year == today.year && last.month == today.month;
	}

	SignInCalendar CalendarOfMonth(const Account &account, double now)
	{
		for(const SavedValue<SignInCalendar> *saved : {&Saved::SIGN_IN_CALENDAR, &LAST_SIGN_IN_CALENDAR}) {
			if(SignInCalendar calendar = account.Read(*saved); IsOfMonth(calendar, now))
				return calendar;
		}
		return {};
	}

	void SaveCalendar(Account &account, double now, const SignInCalendar &calendar)
	{
		const SignInCalendar before = account.Read(Saved::SIGN_IN_CALENDAR);
		if(account.Has(Saved::SIGN_IN_CALENDAR) && !IsOfMonth(before, now))
			account.Write(LAST_SIGN_IN_CALENDAR, before);
		account.Write(Saved::SIGN_IN_CALENDAR, calendar);
	}

	bool IsSigned(const SignInCalendar &calendar, double now)
	{
		return calendar.lastSignedDay == ServerDay::DayNumber(now) || calendar.signedDays >= DaysOfMonth(now);
	}

	// Whether a day can be signed today.
	bool IsDue(const Account &account, double now) { return !IsSigned(CalendarOfMonth(account, now), now); }

	// What a signed day has given, or what the day will give.
	SignInReward ShownReward(const Account &account, const SignInCalendar &calendar, int day, double now)
	{
		// Calendars of older versions have not kept what the days gave.
		if(day <= ssize(calendar.givenRewards) && calendar.givenRewards[day - 1].count)
			return calendar.givenRewards[day - 1];
		return RewardOf(account, day, now, {.isTodaySigned = IsSigned(calendar, now), .daysBefore = max(day - calendar.signedDays - 1, 0)});
	}
}

// Whether there is nothing to sign today: it was signed, or the player has no calendar yet.
DATA_VALUE("checkIn", const Account &account, double now)
{
	const bool hasCalendar = account.IsNewcomer() || Festival::IsStaged(account);
	return !hasCalendar || !IsDue(account, now);
}

RED_DOT("checkin", const Account &account, double now) { return IsDue(account, now); }

ANSWER("month_checkin_fish_update_new")
{
	const SignInCalendar calendar = CalendarOfMonth(account, Now());
	Json especial = Json::Array();
	Json counts = Json::Array();
	Json items = Json::Array();
	Json doubles = Json::Object();
	for(auto [day, vip] : VIP_OF_DOUBLE_DAY)
		doubles.Set(to_string(day), vip);
	for(int day = 1; day <= DaysOfMonth(Now()); ++day) {
		const SignInReward reward = ShownReward(account, calendar, day, Now());
		especial.Append(int(IsSpecial(day, Now())));
		counts.Append(reward.count);
		items.Append({{"kindId", Account::NameOf(reward.itemId)}});
	}

	Reply({
		{"isCheckined", int(IsSigned(calendar, Now()))},
		{"days", calendar.signedDays},
		{"especial", especial},
		{"count", counts},
		{"items", items},
		{"doubles", doubles},
	});
}

ANSWER("month_checkin_fish_checkin_new")
{
	SignInCalendar calendar = CalendarOfMonth(account, Now());
	if(IsSigned(calendar, Now()))
		return Refuse();

	const int day = calendar.signedDays + 1;
	const SignInReward reward = RewardOf(account, day, Now());
	auto vip = VIP_OF_DOUBLE_DAY.find(day);
	const bool isTwice = vip != VIP_OF_DOUBLE_DAY.end() && VipStatus(account).level >= vip->second;

	calendar.givenRewards.resize(calendar.signedDays);
	calendar.signedDays = day;
	calendar.lastSignedDay = ServerDay::DayNumber(Now());
	calendar.givenRewards.push_back(reward);
	SaveCalendar(account, Now(), calendar);

	Json answer{{"rwd", Account::Rewards({{reward.itemId, reward.count * (isTwice ? 2 : 1)}})}};
	Relics::PayWithBonus(account, answer, "rwd");
	Reply(answer);
}
}
