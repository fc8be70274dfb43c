// The festival: a gift for each of its days.
#include "Festival.h"
#include "Answer.h"
#include "DailyGifts.h"
#include "EventRuns.h"
#include "ServerDay.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int DAYS = 7;
	// Coins are base sums that GiftOf scales for the player; diamonds are given as they stand. The
	// index is the number of gifts taken before, so a missed day doesn't skip a gift.
	constexpr pair<const char *, int> GIFTS[DAYS] = {{Account::COINS, 10'000}, {Account::DIAMONDS, 20}, {Account::COINS, 20'000},
		{Account::DIAMONDS, 30}, {Account::COINS, 50'000}, {Account::DIAMONDS, 50}, {Account::COINS, 300'000}};

	Json GiftOf(const Account &account, int day)
	{
		auto [thing, count] = GIFTS[day];
		// The conversion to Text compares the names by their letters; two plain pointers would be
		// compared by address.
		return {{"name", thing}, {"count", thing == Text(Account::COINS) ? Worth::ScaledGift(account, count) : count}};
	}

	bool IsDue(const Account &account, double now)
	{
		// The check against DAYS also keeps GiftOf within its table when a gift is claimed.
		auto gifts = ReadNote<DailyGifts>(account, "festival");
		return Festival::IsOn(account, now) && !gifts.IsTakenToday(now) && gifts.taken < DAYS;
	}
}

bool Festival::IsOn(const Account &account, double now)
{
	// Without a player day the timetable isn't asked: the mere presence of the note keeps the
	// festival on.
	return Timetable::PlayerDay(account, now) ? Timetable::IsOpen(account, now, "festival") : account.notes.Has("festival");
}

// An empty note replaces the count of the run before.
NEXT_RUN("festival") { server.account.notes.Set("festival", Json::Object()); }

// A film opens the first day.
PREPARE("game_data")
{
	Account &account = server.account;
	bool isOn = Festival::IsOn(account, server.Now());
	// Without a player day there is no run, and so no film.
	optional<Timetable::Run> run = Timetable::PlayerDay(account, server.Now())
		? Timetable::CurrentRun(account, server.Now(), "festival")
		: nullopt;
	// Despite its name, this note tells whether a gift can be taken now, not whether the festival
	// is on.
	account.notes.Set("isFestival", IsDue(account, server.Now()));
	account.notes.Set("film", int(isOn && run && run->begins == ServerDay::DayNumber(server.Now()) * ServerDay::DAY));
}

ANSWER("game_new_year_checkin_info")
{
	DailyGifts gifts = ReadNote<DailyGifts>(account, "festival");
	Json all = Json::Array();
	for(int day = 0; day < DAYS; ++day)
		all.Append(GiftOf(account, day));
	// "goesOn" looks at the same time tomorrow, so it is false on the last day even if gifts are
	// left.
	Reply({{"gifts", all}, {"taken", gifts.taken}, {"isDue", IsDue(account, Now())},
		{"goesOn", gifts.taken < DAYS && Festival::IsOn(account, Now() + ServerDay::DAY)}});
}

ANSWER("game_new_year_checkin_reward")
{
	DailyGifts gifts = ReadNote<DailyGifts>(account, "festival");
	// Ids count from 1: after two gifts only 3 is accepted, so a repeated request gets code 1.
	if(params.At("checkin_id").As<int>() != gifts.taken + 1 || !IsDue(account, Now()))
		return Reply({{"code", 1}});
	// The gift has to be put into the answer before Claim, which raises the count and pays the
	// "rewards" it finds there.
	Json answer{{"checkin_id", gifts.taken + 1}, {"rewards", Json::Array({GiftOf(account, gifts.taken)})}};
	DailyGifts::Claim(account, "festival", Now(), answer);
	Reply(answer);
}
}
