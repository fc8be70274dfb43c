// The feast: daily tasks earn cookies, FeastShop sells things for them, and many earned cookies bring extra coins. Messages call it the
// theme.
#include "CookieFeast.h"

#include "ActivityList.h"
#include "FeastProgress.h"
#include "FeastShop.h"
#include "sandbox/Answer.h"
#include "sandbox/calendar/DailyValues.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"
#include "sandbox/shared/Economy.h"
#include "sandbox/shared/EventRuns.h"
#include "sandbox/shared/Mailbox.h"
#include "sandbox/shared/RedDots.h"
#include "sandbox/shared/SpinReport.h"

using namespace std;

namespace Rivu {
namespace {
	struct Task {
		const char *id, *name, *icon;
		DailyValues::Counter counter;
		int target, cookies;
	};
	// A full day brings 2 + 2 + 2 + 3 = 9 cookies, which the needs of STEPS build on. The ids are
	// part of the saved claims' names, so a changed id forgets that day's claim. They also have to
	// differ from those of the steps, because one request looks in both lists.
	constexpr Task TASKS[] = {
		{.id = "1", .name = "string_feast_fish", .icon = "clownfish", .counter = DailyValues::FISH, .target = 10, .cookies = 2},
		{.id = "2", .name = "string_feast_shots", .icon = "target", .counter = DailyValues::SHOTS, .target = 100, .cookies = 2},
		{.id = "3", .name = "string_feast_spins", .icon = "slots", .counter = DailyValues::SPINS, .target = 10, .cookies = 2},
		{.id = "4", .name = "string_feast_wins", .icon = "victory", .counter = DailyValues::SPINS_WON, .target = 5, .cookies = 3},
	};

	// Coins for cookies earned so far. A player who misses one day still reaches the last step.
	struct Step {
		const char *id;
		int cookies;
		int64_t coins;
	};
	// With 9 cookies a day, the second step takes one full day and the last one six. `cookies` is
	// a running total and not the distance from the step before.
	constexpr Step STEPS[] = {
		{.id = "s1", .cookies = 2, .coins = 2000},
		{.id = "s2", .cookies = 9, .coins = 8000},
		{.id = "s3", .cookies = 18, .coins = 20'000},
		{.id = "s4", .cookies = 36, .coins = 40'000},
		{.id = "s5", .cookies = 54, .coins = 100'000},
	};

	// No step has a mark of its own. With 10 rewarded cookies, the steps at 2 and 9 count as
	// claimed and the one at 18 does not.
	bool IsClaimed(const FeastProgress &feast, const Step &step) { return step.cookies <= feast.rewardedCookies; }
	// Earned cookies count here, not those the player still has, so buying in the shop delays no
	// step.
	bool IsReady(const FeastProgress &feast, const Step &step) { return feast.earnedCookies >= step.cookies && !IsClaimed(feast, step); }

	// The coins of all steps that can be claimed.
	int64_t ReadyCoins(const Account &account, const FeastProgress &feast)
	{
		int64_t coins = 0;
		// With 20 earned and 2 rewarded cookies, this adds the steps at 9 and 18, each scaled for
		// the account.
		for(const Step &step : STEPS)
			coins += IsReady(feast, step) ? Economy::ScaledGift(account, step.coins) : 0;
		return coins;
	}

	// Whether the task's cookies were claimed on that day.
	SavedValue<bool> SavedClaim(const Task &task) { return {Text("claimedFeastTask") + task.id}; }
	// `now` chooses the day that is looked at, so a caller can ask about an earlier day by passing
	// a time in it.
	bool IsClaimed(const Account &account, double now, const Task &task) { return DailyValues::Read(account, now, SavedClaim(task)); }

	bool IsReady(const Account &account, double now, const Task &task)
	{
		return DailyValues::CountOf(account, now, task.counter) >= task.target && !IsClaimed(account, now, task);
	}

	// Marks all tasks that are ready as claimed, and returns their cookies, which the caller has to book.
	int ClaimTasks(Account &account, double now)
	{
		int cookies = 0;
		for(const Task &task : TASKS) {
			if(IsReady(account, now, task)) {
				// The mark makes IsReady false from here on, so a second call for the same day
				// returns 0.
				DailyValues::Write(account, now, SavedClaim(task), true);
				cookies += task.cookies;
			}
		}
		return cookies;
	}

	template <class T, size_t N> const T *FindById(const T (&all)[N], const Text &id)
	{
		// Works for tasks and steps alike, as both have an `id`. The result points into the
		// constant table, or is null for an unknown id.
		auto found = ranges::find_if(all, [&](const T &item) { return id == item.id; });
		return found == end(all) ? nullptr : found;
	}

	Json TaskList(const Account &account, double now)
	{
		Json list = Json::Array();
		for(const Task &task : TASKS) {
			list.Append({
				{"id", task.id},
				{"name", task.name},
				{"icon", task.icon},
				{"done", min<int64_t>(DailyValues::CountOf(account, now, task.counter), task.target)},
				{"target", task.target},
				{"cookies", task.cookies},
				{"taken", IsClaimed(account, now, task)},
			});
		}

		return list;
	}

	Json StepList(const Account &account, const FeastProgress &feast)
	{
		Json list = Json::Array();
		for(const Step &step : STEPS) {
			list.Append({
				{"id", step.id},
				{"need", step.cookies},
				{"coins", Economy::ScaledGift(account, step.coins)},
				{"taken", IsClaimed(feast, step)},
			});
		}
		return list;
	}
}

Json CookieFeast::Page(const Account &account, double now, const Text &id, int64_t endTime)
{
	const FeastProgress feast = FeastProgress::At(account, now);
	Json info{{"endTime", endTime}, {"cookies", account.Count(ItemId::COOKIE)}, {"earned", feast.earnedCookies}};
	// An id other than these two gets the list of steps, which is how "theme_schedule" is served.
	if(id == "theme_task")
		info.Set("list", TaskList(account, now));
	else if(id == "theme_exchange")
		info.Set("list", FeastShop::ItemsToJson(account, now));
	else
		info.Set("list", StepList(account, feast));
	return info;
}

// On a new day, the player gets the cookies for finished tasks of the last day by mail.
UNCLAIMED(DailyValues::LATEST_DAY, Sandbox &server)
{
	Account &account = server.account;
	const optional<double> lastDay = DailyValues::LastActiveDayStart(account, server.Now());
	// What counts is whether the tasks were open on that last day, not whether they are open now.
	if(!lastDay || !Timetable::IsOpen(account, *lastDay, "theme_task"))
		return;
	// Passing the start of the last day makes this check and mark that day's tasks instead of
	// today's.
	const int64_t cookies = ClaimTasks(account, *lastDay);
	if(!cookies)
		return;
	FeastProgress feast = FeastProgress::At(account, server.Now());
	// The letter carries the cookies themselves, but they count towards the steps at once, even
	// before the player opens it.
	feast.earnedCookies += cookies;
	account.Write(Saved::FEAST, feast);
	Mailbox::WriteUnclaimed(account, server.Now(), "string_notice_feast", {{ItemId::COOKIE, cookies}}, "string_letter_feast");
}

NEXT_RUN("theme_task", Sandbox &server)
{
	// The sum has to be taken before the progress is removed below, or the coins of reached steps
	// would be lost. The plain saved value is enough, since the steps don't depend on the day.
	const int64_t coins = ReadyCoins(server.account, server.account.Read(Saved::FEAST));
	Mailbox::WriteUnclaimed(server.account, server.Now(), "string_notice_feast", {{CurrencyId::COINS, coins}}, "string_letter_feast_coins");
	server.account.Remove(Saved::FEAST);
}

RED_DOT("theme_task", const Account &account, double now)
{
	return ranges::any_of(TASKS, [&](const Task &task) { return IsReady(account, now, task); });
}

RED_DOT("theme_schedule", const Account &account, double) { return ReadyCoins(account, account.Read(Saved::FEAST)) > 0; }

ON_SPIN(Sandbox &server, const SpinReport &spin)
{
	// Feeds the counter that the fourth task reads.
	DailyValues::Count(server.account, server.Now(), DailyValues::SPINS_WON, spin.CountFor(SpinTask::WINS));
}

// Pays all finished tasks when the player takes the cookies of one, and all reached steps when the player takes the coins of one.
ANSWER("activity_fish_theme_get_task_reward")
{
	const Text id = params.At("theme_task_id").ToText();
	// At most one of the two lookups finds something, as the ids of steps begin with an "s".
	const Task *task = FindById(TASKS, id);
	const Step *step = FindById(STEPS, id);
	FeastProgress feast = FeastProgress::At(account, Now());

	int itemId = 0;
	int64_t count = 0;

	if(task && IsReady(account, Now(), *task)) {
		itemId = ItemId::COOKIE;
		// If the first and the fourth task are ready, the player gets 2 + 3 = 5 cookies, whichever
		// of them was tapped.
		count = ClaimTasks(account, Now());
		feast.earnedCookies += count;
	}
	else if(step && IsReady(feast, *step)) {
		itemId = CurrencyId::COINS;
		// Has to come before the next line, after which every reached step counts as claimed and
		// the sum would be 0.
		count = ReadyCoins(account, feast);
		// Takes the whole earned number and not the step's: with 20 earned cookies the step at 18
		// is done, and the one at 36 stays open.
		feast.rewardedCookies = feast.earnedCookies;
	}
	else
		return Refuse();

	// Both branches change only the local copy, so this write keeps the new totals.
	account.Write(Saved::FEAST, feast);
	account.Add(itemId, count);
	Reply({{"reward", Account::ToJson({{itemId, count}})}});
	ActivityList::SendAgain(server);
}
}
