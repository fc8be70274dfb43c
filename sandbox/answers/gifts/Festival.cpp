// The festival: a gift for each of its days. Messages call it the New Year's check-in.
#include "Festival.h"
#include "sandbox/Answer.h"
#include "sandbox/DataFiller.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/EventRuns.h"

using namespace std;

namespace Rivu {
namespace {
	// GIFTS has this many entries, and claimedCount is used as an index into it, so claimedCount
	// has to be checked against DAYS before a gift is looked up.
	constexpr int DAYS = 7;
	const Account::Reward GIFTS[DAYS] = {
		{CurrencyId::COINS, 10'000},
		{CurrencyId::DIAMONDS, 20},
		{CurrencyId::COINS, 20'000},
		{CurrencyId::DIAMONDS, 30},
		{CurrencyId::COINS, 50'000},
		{CurrencyId::DIAMONDS, 50},
		{CurrencyId::COINS, 300'000},
	};

	// Days count from 0 here and must be below DAYS, which is not checked. Sums of coins are
	// scaled to the account, while diamonds stay as in the table.
	Json GiftOf(const Account &account, int day)
	{
		const Account::Reward &gift = GIFTS[day];
		return Account::Reward{gift.itemId, gift.IsCoins() ? Economy::ScaledGift(account, gift.count) : gift.count};
	}

	// A day without a visit costs no gift by itself, because claimedCount moves with claims and
	// not with the calendar: a player who comes on the first and the third day gets the first two
	// gifts.
	bool IsDue(const Account &account, double now)
	{
		const DailyGifts gifts = account.Read(Saved::FESTIVAL_GIFTS);
		return Festival::IsOn(account, now) && !gifts.IsClaimedToday(now) && gifts.claimedCount < DAYS;
	}
}

bool Festival::IsOn(const Account &account, double now)
{
	// Accounts with a timetable go by its "festival" entry alone. For the others, the saved
	// progress itself is the sign that the festival is on.
	return Timetable::AppliesTo(account) ? Timetable::IsOpen(account, now, "festival") : IsStaged(account);
}

bool Festival::IsStaged(const Account &account) { return account.Has(Saved::FESTIVAL_GIFTS); }

// Each run starts from zero, otherwise a player who took all seven gifts in one run would get none
// in the next.
NEXT_RUN("festival", Sandbox &server) { server.account.Write(Saved::FESTIVAL_GIFTS, {}); }

// Whether the lobby offers a gift.
DATA_VALUE("isFestival", const Account &account, double now) { return IsDue(account, now); }

// Whether the lobby plays the film of the first day.
DATA_VALUE("film", const Account &account, double now)
{
	const Timetable::Run run = Timetable::CurrentRun(account, now, "festival").value_or(Timetable::Run());
	// True during the server day on which the run began. A staged festival has no film.
	return Timetable::AppliesTo(account) && run.startTime == ServerDay::StartOfDay(now);
}

ANSWER("game_new_year_checkin_info")
{
	const DailyGifts progress = account.Read(Saved::FESTIVAL_GIFTS);
	Json gifts = Json::Array();
	for(int day = 0; day < DAYS; ++day)
		gifts.Append(GiftOf(account, day));
	// For "goesOn", the festival is looked up one day ahead, so it turns false on the last day
	// even if gifts are left.
	Reply({
		{"gifts", gifts},
		{"taken", progress.claimedCount},
		{"isDue", IsDue(account, Now())},
		{"goesOn", progress.claimedCount < DAYS && Festival::IsOn(account, Now() + ServerDay::DAY_SECONDS)},
	});
}

ANSWER("game_new_year_checkin_reward")
{
	// The count of claimed gifts is also the index of the next one. Clients count from 1: after
	// two claims this is 2, and checkin_id has to be 3. A repeated request is refused, since the
	// count has moved on and today is taken.
	const int day = account.Read(Saved::FESTIVAL_GIFTS).claimedCount;
	if(params.At("checkin_id").As<int>() != day + 1 || !IsDue(account, Now()))
		return Refuse();
	// The rewards have to be in the answer before Claim, which pays what it finds there.
	Json answer{{"checkin_id", day + 1}, {"rewards", Json::Array({GiftOf(account, day)})}};
	DailyGifts::Claim(account, Saved::FESTIVAL_GIFTS, Now(), answer);
	Reply(answer);
}
}
