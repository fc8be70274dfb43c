#include "Sign.h"

#include "ConfigTables.h"
#include "DateTime.h"
#include "GameRules.h"
#include "ReadNote.h"
#include "RedDots.h"
#include "Relics.h"
#include "ServerDay.h"
#include "Timetable.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int A_WEEK = 7;

	// The number of days that can be signed in this month.
	int Days(double now)
	{
		using namespace std::chrono;
		constexpr int MOST = 30;
		DateTime today = DateTime::Utc(now);
		return min(int(unsigned((year(today.year) / today.month / last).day())), MOST);
	}

	// Days that pay twice, with the VIP level from which on they do.
	const map<int, int> TWICE{{3, 1}, {14, 2}, {21, 3}, {28, 4}};
	// The wings of some days: for a number of hours, in a box, or for good.
	const map<int, pair<int, int>> WINGS{{4, {ItemId::WING_WIND, 72}}, {11, {ItemId::WING_TIME, 72}}, {18, {ItemId::WING_FIRE, 168}},
		{22, {ItemId::WINGBOX_ICE, 1}}, {25, {ItemId::WING_ROYAL, Wings::PERMANENT_HOURS}}};

	bool IsSpecial(int day, double now) { return day % A_WEEK == A_WEEK - 1 || day == Days(now) - 1; }

	struct Reward {
		Text thing;
		int64_t count = 0;
		void Read(const Json &in) { READ(in, thing, count); }
		operator Json() const { return {{"thing", thing}, {"count", count}}; }
	};

	// The first week of a newcomer has coins for some shots, and wings at its end.
	Reward OfFirstWeek(const Account &account, int day)
	{
		constexpr int FEW = 30, MANY = 100;
		auto shots = [&](int count, int least) {
			return Reward{Account::COINS, max(ConfigTables::WeaponCost(ReadNote<int>(account, "gunLevel")) * count, least)};
		};
		switch(day) {
			case 2: return {Account::LOCK, 2};
			case 3: return shots(MANY, 30'000);
			case 5: return {Account::MEDALS, 30};
			case 6: return {Account::Item(ItemId::WING_WIND), 72};
			default: return shots(FEW, 10'000);
		}
	}

	// The reward of a day: things for the cannon, skills, medals, wings, and coins at the end of each week or for wings that are owned.
	// `later` days have to be signed before it, the first of them `inDays` from now.
	Reward RewardOf(const Account &account, int day, int later, int inDays, double now)
	{
		if(int his = Timetable::PlayerDay(account, now); day < A_WEEK && his && his + later + inDays <= A_WEEK)
			return OfFirstWeek(account, day);
		int week = day / A_WEEK + 1;
		const Reward coins{Account::COINS, Worth::ScaledGift(account, 50'000 * week)};
		if(auto wing = WINGS.find(day + 1); wing != WINGS.end())
			return Wings::OwnsForever(account, wing->second.first) ? coins : Reward{Account::Item(wing->second.first), wing->second.second};
		if(IsSpecial(day, now))
			return coins;
		if(day % A_WEEK == 2)
			return {Account::LOCK, 2 * week};
		if(day % A_WEEK == 5)
			return {Account::MEDALS, 30 * week};
		if(ReadNote<int>(account, "gunLevel") >= GameRules::FIRST_FORGED_CANNON)
			return {Account::Item(Worth::ScarcestCrystal(account, later)), 10 * week};
		return {Account::DIAMONDS, 20 * week};
	}

	struct Calendar {
		int days = 0, last = -1;
		// The rewards of the signed days.
		vector<Reward> given;
		NOTED(days, last, given);
	};
	// The last month's calendar is kept, for a clock that stood ahead.
	constexpr const char *CALENDAR = "calendar", *BEFORE = "calendarBefore";

	bool IsOf(const Calendar &calendar, double now)
	{
		DateTime last = DateTime::Utc(double(calendar.last * ServerDay::DAY)), today = DateTime::Utc(now);
		return last.year == today.year && last.month == today.month;
	}

	Calendar ThisMonth(const Account &account, double now)
	{
		for(const char *kept : {CALENDAR, BEFORE})
			if(auto calendar = ReadNote<Calendar>(account, kept); IsOf(calendar, now))
				return calendar;
		return {};
	}

	void Save(Account &account, double now, const Calendar &calendar)
	{
		if(Json before = account.notes.At(CALENDAR); before && !IsOf(ReadNote<Calendar>(account, CALENDAR), now))
			account.notes.Set(BEFORE, before);
		account.notes.Set(CALENDAR, calendar.Write());
	}

	bool IsSigned(const Calendar &calendar, double now)
	{
		return calendar.last == int(ServerDay::DayNumber(now)) || calendar.days >= Days(now);
	}
}

bool MonthlySignIn::IsDue(const Account &account, double now) { return !IsSigned(ThisMonth(account, now), now); }
RED_DOT("checkin") { return MonthlySignIn::IsDue(account, now); }

ANSWER("month_checkin_fish_update_new")
{
	Calendar calendar = ThisMonth(account, Now());
	Json especial = Json::Array(), count = Json::Array(), items = Json::Array(), doubles = Json::Object();
	for(auto [day, vip] : TWICE)
		doubles.Set(to_string(day), vip);
	for(int day = 0; day < Days(Now()); ++day) {
		especial.Append(int(IsSpecial(day, Now())));
		Reward reward = size_t(day) < calendar.given.size() && calendar.given[size_t(day)].count
			? calendar.given[size_t(day)]
			: RewardOf(account, day, max(day - calendar.days, 0), IsSigned(calendar, Now()), Now());
		count.Append(reward.count);
		items.Append({{"kindId", reward.thing}});
	}
	Reply({{"isCheckined", int(IsSigned(calendar, Now()))}, {"days", calendar.days}, {"especial", especial}, {"count", count},
		{"items", items}, {"doubles", doubles}});
}

ANSWER("month_checkin_fish_checkin_new")
{
	Calendar calendar = ThisMonth(account, Now());
	if(IsSigned(calendar, Now()))
		return Reply({{"code", 1}});
	Reward reward = RewardOf(account, calendar.days, 0, 0, Now());
	auto twice = TWICE.find(calendar.days + 1);
	bool isTwice = twice != TWICE.end() && ReadNote<int>(account, "vipLevel") >= twice->second;
	calendar.given.resize(size_t(calendar.days++));
	calendar.last = int(ServerDay::DayNumber(Now()));
	calendar.given.push_back(reward);
	Save(account, Now(), calendar);
	Json answer{{"rwd", Account::Rewards({{reward.thing, reward.count * (isTwice ? 2 : 1)}})}};
	Relics::PayRewards(account, answer, "rwd");
	Reply(answer);
}
}
