// What the window of activities lists: a line each, with what its page is told.
#include "Answer.h"
#include "SharkHunt.h"
#include "Today.h"
#include "TopUpGift.h"

using namespace std;

namespace Rivu {
namespace {
	// A season lasts for a week. A note "eventsLast" makes the first one that many seconds long, and then it is over.
	int64_t SeasonEnd(Books &books, double now)
	{
		if(!books.notes.Has("eventsLast"))
			return (Today::Number(now) / 7 + 1) * 7 * Today::DAY;
		if(!books.notes.Has("eventsEnd"))
			books.notes.Set("eventsEnd", int64_t(now) + books.notes.At("eventsLast").As<int64_t>());
		return books.notes.At("eventsEnd").As<int64_t>();
	}
}

ANSWER("activity_fish_update")
{
	Json list = Json::Array();
	auto add = [&list](const char *id, const Json &info = Json::Object(), bool isNew = false) {
		list.Append({{"Id", id}, {"name", ""}, {"icon", ""}, {"isNew", int(isNew)}, {"isOpen", 1}, {"info", info}});
	};
	int64_t end = SeasonEnd(books, Now());
	add("dailyTask");
	add("free_coin_lottery", Json::Object(), true);
	add("pinball");
	add("grow_up_fund");
	add("slots_sdg");
	if(end > int64_t(Now())) {
		add("chinese_new_year", SharkHunt::Page(end), true);
		add("accumulate_charge", {{"endTime", end}});
	}
	add("charge", TopUpGift::Page(books, Now()));
	add("monopoly");
	Reply({{"info", list}});
}
}
