// The window of activities: a line for each, with the data of its page.
#include "Captain.h"
#include "CookieFeast.h"
#include "LuckyStrike.h"
#include "WeeklyTopUpGift.h"
#include "sandbox/Answer.h"
#include "sandbox/account/TestSettings.h"
#include "sandbox/answers/sharkhunt/SharkHunt.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	// When all staged events end.
	const SavedValue<int64_t> STAGED_EVENTS_END{"stagedEventsEnd"};

	// The first request fixes the end: at 1000.7 with a setting of 60 seconds, 1060 is saved, and
	// later requests find the saved value and leave it alone. Without that check each request
	// would push the end further away.
	void BeginStagedEvents(Account &account, double now)
	{
		if(optional<int> seconds = account.Find(TestSettings::EVENT_SECONDS); seconds && !account.Has(STAGED_EVENTS_END))
			account.Write(STAGED_EVENTS_END, int64_t(now) + *seconds);
	}

	// How the list of activities names and marks a page.
	struct PageLabel {
		const char *name = "";
		// Whether it is marked as new. A page with an end is new only on its first day.
		bool isNew = false;
	};

	class PageList {
	public:
		PageList(const Account &account, double now) : account(account), now(now) {}

		void Add(const char *id, const Json &info = Json::Object(), const PageLabel &label = {})
		{
			// AddEvent ends here too, so no page gets into the list unless the timetable has it
			// open.
			if(Timetable::IsOpen(account, now, id)) {
				pages.Append({
					{"Id", id},
					{"name", label.name},
					{"icon", ""},
					{"isNew", int(label.isNew)},
					{"isOpen", 1},
					{"info", info},
				});
			}
		}

		// An activity with an end.
		void AddEvent(const char *id, const function<Json(int64_t endTime)> &info, const PageLabel &label = {})
		{
			// No current run means no page.
			optional<Timetable::Run> run = Timetable::CurrentRun(account, now, id);
			// With the test setting, one saved end replaces that of every run, so
			// BeginStagedEvents has to come before the list is built.
			if(run && account.Find(TestSettings::EVENT_SECONDS))
				run->endTime = account.Read(STAGED_EVENTS_END);
			// Time counts in whole seconds here: with an end of 1060 the page is still listed at
			// 1059.9 and gone at 1060.
			if(!run || run->endTime <= int64_t(now))
				return;
			// The first day is one day's length from the start of the run, not the rest of a
			// calendar day.
			const bool isFirstDay = now < double(run->startTime + ServerDay::DAY_SECONDS);
			// The page's data is built only now, for a run that goes on. A permanent run reports 0
			// as its end.
			Add(id, info(run->IsPermanent() ? 0 : run->endTime), {.name = label.name, .isNew = label.isNew && isFirstDay});
		}

		void AddFeastPage(const char *id)
		{
			// AddEvent calls this before it returns, so the captured `this` stays valid.
			auto info = [this, id](int64_t endTime) { return CookieFeast::Page(account, now, id, endTime); };
			AddEvent(id, info, {.name = CookieFeast::NameOf(account, now, id)});
		}

		Json pages = Json::Array();

	private:
		// Only a reference, so the account has to outlive the list.
		const Account &account;
		double now;
	};

	Json RunningPages(const Account &account, double now)
	{
		PageList list(account, now);
		list.Add("dailyTask");
		list.Add("free_coin_lottery");
		list.Add("pinball");
		list.Add("grow_up_fund");
		list.Add("slots_sdg");
		list.AddEvent("chinese_new_year", [&](int64_t endTime) { return SharkHunt::Page(account, endTime); }, {.isNew = true});
		list.AddEvent("accumulate_charge", [](int64_t endTime) { return Json{{"endTime", endTime}}; });
		// The data of this page is built even if the page is closed, as Add checks the timetable
		// only after its arguments are ready.
		list.Add("charge", WeeklyTopUpGift::Page(account, now));
		list.Add("monopoly");
		// Only two of the feast's pages are in this list; FeastPages sends all of
		// CookieFeast::PAGES.
		list.AddFeastPage("theme_task");
		list.AddFeastPage("theme_exchange");
		list.AddEvent("second_anniversary_lottery", [&](int64_t endTime) { return LuckyStrike::Page(account, now, endTime); },
			{.isNew = true});
		// The Captain's Game is not in the clients' table of activities.
		list.AddEvent("captain", [&](int64_t endTime) { return Captain::Page(account, now, endTime); }, {.isNew = true});
		list.Add("push_gift");
		list.Add("share");

		return list.pages;
	}

	Json FeastPages(const Account &account, double now)
	{
		PageList list(account, now);
		for(const char *page : CookieFeast::PAGES)
			list.AddFeastPage(page);
		return list.pages;
	}
}

ANSWER("activity_fish_update")
{
	// Saves the staged end first, since AddEvent reads it while the list is built.
	BeginStagedEvents(account, Now());
	// The week is settled before WeeklyTopUpGift::Page describes it in the list.
	WeeklyTopUpGift::SettleWeek(account, Now());
	Reply({{"info", RunningPages(account, Now())}});
}

ANSWER("activity_fish_get_theme_info")
{
	BeginStagedEvents(account, Now());
	Reply({{"info", FeastPages(account, Now())}});
}
}
