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
	constexpr pair<const char *, int> GIFTS[DAYS] = {{Books::COINS, 10'000}, {Books::DIAMONDS, 20}, {Books::COINS, 20'000},
		{Books::DIAMONDS, 30}, {Books::COINS, 50'000}, {Books::DIAMONDS, 50}, {Books::COINS, 300'000}};

	Json GiftOf(const Books &books, int day)
	{
		auto [thing, count] = GIFTS[day];
		return {{"name", thing}, {"count", thing == Text(Books::COINS) ? Worth::Grown(books, count) : count}};
	}

	bool IsDue(const Books &books, double now)
	{
		auto gifts = ReadNote<DailyGifts>(books, "festival");
		return Festival::IsOn(books, now) && !gifts.IsTakenToday(now) && gifts.taken < DAYS;
	}
}

bool Festival::IsOn(const Books &books, double now)
{
	return Timetable::Day(books, now) ? Timetable::IsOpen(books, now, "festival") : books.notes.Has("festival");
}

NEXT_RUN("festival") { server.books.notes.Set("festival", Json::Object()); }

// A film opens the first day.
PREPARE("game_data")
{
	Books &books = server.books;
	bool isOn = Festival::IsOn(books, server.Now());
	optional<Timetable::Run> run = Timetable::Day(books, server.Now()) ? Timetable::Now(books, server.Now(), "festival") : nullopt;
	books.notes.Set("isFestival", IsDue(books, server.Now()));
	books.notes.Set("film", int(isOn && run && run->begins == ServerDay::Number(server.Now()) * ServerDay::DAY));
}

ANSWER("game_new_year_checkin_info")
{
	DailyGifts gifts = ReadNote<DailyGifts>(books, "festival");
	Json all = Json::Array();
	for(int day = 0; day < DAYS; ++day)
		all.Append(GiftOf(books, day));
	Reply({{"gifts", all}, {"taken", gifts.taken}, {"isDue", IsDue(books, Now())},
		{"goesOn", gifts.taken < DAYS && Festival::IsOn(books, Now() + ServerDay::DAY)}});
}

ANSWER("game_new_year_checkin_reward")
{
	DailyGifts gifts = ReadNote<DailyGifts>(books, "festival");
	if(params.At("checkin_id").As<int>() != gifts.taken + 1 || !IsDue(books, Now()))
		return Reply({{"code", 1}});
	Json answer{{"checkin_id", gifts.taken + 1}, {"rewards", Json::Array({GiftOf(books, gifts.taken)})}};
	DailyGifts::Take(books, "festival", Now(), answer);
	Reply(answer);
}
}
