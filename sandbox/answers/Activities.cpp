// What the window of activities lists: a line each, with what its page is told.
#include "Answer.h"
#include "Captain.h"
#include "Feast.h"
#include "LuckyLights.h"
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

	struct List {
		Json all = Json::Array();
		void Add(const char *id, const Json &info = Json::Object(), bool isNew = false, const char *name = "")
		{
			all.Append({{"Id", id}, {"name", name}, {"icon", ""}, {"isNew", int(isNew)}, {"isOpen", 1}, {"info", info}});
		}
	};

	Json Running(Books &books, double now)
	{
		List list;
		int64_t end = SeasonEnd(books, now);
		list.Add("dailyTask");
		list.Add("free_coin_lottery", Json::Object(), true);
		list.Add("pinball");
		list.Add("grow_up_fund");
		list.Add("slots_sdg");
		bool isSeason = end > int64_t(now);
		if(isSeason) {
			list.Add("chinese_new_year", SharkHunt::Page(end), true);
			list.Add("accumulate_charge", {{"endTime", end}});
		}
		list.Add("charge", TopUpGift::Page(books, now));
		list.Add("monopoly");
		if(isSeason) {
			list.Add("theme_task", Feast::Page(books, now, "theme_task", end), false, "双旦冲刺");
			list.Add("theme_exchange", Feast::Page(books, now, "theme_exchange", end));
			list.Add("second_anniversary_lottery", LuckyLights::Page(books, now, end), true);
			// The game's own table knows nothing of this one.
			list.Add("captain", Captain::Page(books, now, end), true);
		}
		list.Add("push_gift");
		list.Add("share");
		return list.all;
	}

	Json FeastPages(Books &books, double now)
	{
		List list;
		if(int64_t end = SeasonEnd(books, now); end > int64_t(now))
			for(const char *page : Feast::PAGES)
				list.Add(page, Feast::Page(books, now, page, end), false, page == Text("theme_task") ? "双旦冲刺" : "");
		return list.all;
	}
}

ANSWER("activity_fish_update") { Reply({{"info", Running(books, Now())}}); }
ANSWER("activity_fish_get_theme_info") { Reply({{"info", FeastPages(books, Now())}}); }
}
