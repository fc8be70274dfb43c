// The feast: daily tasks earn cookies, a shop has prizes for them, and many earned cookies bring extra coins.
#include "CookieFeast.h"

#include "ActivityList.h"
#include "Answer.h"
#include "EventRuns.h"
#include "Mailbox.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "SpareItems.h"
#include "SpinReport.h"
#include "Timetable.h"
#include "Wings.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	// The counter is the one of ServerDay that is compared with the target. Ids must differ from
	// those of STEPS, as one request parameter is looked up in both lists.
	struct Task {
		const char *id, *name, *icon;
		int counter, target, cookies;
	};
	constexpr Task TASKS[] = {
		{"1", "string_feast_fish", "clownfish", ServerDay::FISH, 10, 2},
		{"2", "string_feast_shots", "target", ServerDay::SHOTS, 100, 2},
		{"3", "string_feast_spins", "slots", ServerDay::SPINS, 10, 2},
		{"4", "string_feast_wins", "victory", ServerDay::SPINS_WON, 5, 3},
	};
	// Placeholders for the laser that fits the player's cannon, and for wings that the player lacks.
	constexpr const char *LASER = "laser", *WINGS = "wings";
	struct Prize {
		const char *id, *itemName;
		int64_t count;
		int price, dailyLimit;

		// For coins the count is a base that is fitted to the player; other prizes keep theirs.
		// Wrapping the constant in Text compares the letters rather than the pointers.
		int64_t Count(const Account &account) const
		{
			return itemName == Text(Account::COINS) ? Worth::GiftOfShots(account, 20, count) : count;
		}
	};

	// A cookie buys things worth some twenty shots.
	constexpr Prize PRIZES[] = {
		{"1", Account::COINS, 5000, 1, 1},
		{"3", Account::TORPEDO_SHARK, 3, 2, 1},
		{"2", Account::DIAMONDS, 10, 3, 3},
		{"4", LASER, 1, 6, 1},
		{"5", WINGS, 1, 9, 1},
		{"6", Account::LASER_BATTERY, 1, 15, 1},
	};
	// Coins for cookies earned so far. A player who misses one day still reaches the last step.
	struct Step {
		const char *id;
		int cookies;
		int64_t coins;
	};
	// A day's tasks bring 2 + 2 + 2 + 3 = 9 cookies, so the last step takes six full days.
	// Changing the cookies of a task moves this balance.
	constexpr Step STEPS[] = {{"s1", 2, 2000}, {"s2", 9, 8000}, {"s3", 18, 20000}, {"s4", 36, 40000}, {"s5", 54, 100000}};

	// Progress in one run of the feast. The earned cookies don't fall when some are spent; those
	// left to spend are an item of the account. So shopping doesn't push a player back from a
	// step.
	struct Feast {
		// All cookies that were earned.
		int64_t earned = 0;
		// The ids of taken steps, with a space behind each.
		Text steps;
		// The day on which `today` holds: how many of each prize were bought.
		int64_t day = 0;
		Json today = Json::Object();
		NOTED(earned, steps, day, today);

		// This is a search for a part of the text, so no id may be contained in another: a taken
		// "s10" would make "s1" look taken as well.
		bool IsTaken(const Step &step) const { return steps.find(step.id) != Text::npos; }
		bool IsReady(const Step &step) const { return earned >= step.cookies && !IsTaken(step); }

		// Holds for the current day only if the feast came from FeastOf; read straight from the
		// note, it may still have the purchases of an earlier day. A prize without an entry counts
		// as 0.
		int BoughtToday(const Prize &prize) const
		{
			int32_t count = 0;
			ReadMember(today, KeyOf(prize), count);
			return count;
		}

		void CountBought(const Prize &prize)
		{
			const int count = BoughtToday(prize) + 1;
			// The count is set on a clone, so another Json that shares its content with this one
			// stays as it was.
			today = today.Clone();
			today.Set(KeyOf(prize), count);
		}

	private:
		static Text KeyOf(const Prize &prize) { return Text("prize") + prize.id; }
	};
	const Note<Feast> FEAST{"feast"};

	// The player's feast, the purchases of that day included.
	Feast FeastOf(const Account &account, double now)
	{
		// A new day empties the purchases in the returned copy alone. They reach the note when a
		// caller writes the feast back, so reading a page changes nothing.
		Feast feast = account.Read(FEAST);
		if(feast.day != ServerDay::DayNumber(now)) {
			feast.day = ServerDay::DayNumber(now);
			feast.today = Json::Object();
		}
		return feast;
	}

	int UsefulWingBox(const Account &account)
	{
		constexpr int BOXES[] = {ItemId::WINGBOX_LIGHT, ItemId::WINGBOX_DRAGON, ItemId::WINGBOX_PHOENIX};
		// Takes the first box, in this order, whose wings aren't owned forever. With all of them
		// owned it names the first box, so that there is a valid item in any case.
		auto useful = ranges::find_if(BOXES, [&](int box) { return !Wings::OwnsForever(account, box); });
		return useful == end(BOXES) ? BOXES[0] : *useful;
	}

	// Placeholders are resolved at the moment of the call, so the same prize can stand for another
	// item once the player's cannon or wings change.
	Text ItemNameOf(const Account &account, const Prize &prize)
	{
		if(prize.itemName == Text(LASER))
			return Account::Item(Worth::LaserCardFor(account));
		if(prize.itemName == Text(WINGS))
			return Account::Item(UsefulWingBox(account));
		return prize.itemName;
	}

	int LeftToday(const Account &account, const Feast &feast, const Prize &prize)
	{
		// A prize that the player has no use for has none left, whatever the limit says. Otherwise
		// two of three diamond prizes bought leave 1.
		return SpareItems::WouldBeSpare(account, ItemNameOf(account, prize)) ? 0 : prize.dailyLimit - feast.BoughtToday(prize);
	}

	// 1 once the task's cookies were taken on that day.
	Note<int> TakenNote(const Task &task) { return {Text("feast") + task.id}; }
	bool IsTaken(const Account &account, double now, const Task &task) { return ServerDay::Read(account, now, TakenNote(task)); }

	// Progress and mark are both read for the day of `now`, which lets the same check serve an
	// earlier day when that one is settled.
	bool IsReady(const Account &account, double now, const Task &task)
	{
		return ServerDay::TaskProgress(account, now, task.counter) >= task.target && !IsTaken(account, now, task);
	}

	// Marks all tasks that are ready as taken, and returns their cookies, which the caller has to book.
	int ClaimTasks(Account &account, double now)
	{
		int cookies = 0;
		for(const Task &task : TASKS) {
			if(IsReady(account, now, task)) {
				// The mark is written at once, so a second call for that day returns 0. With tasks
				// "1" and "4" ready, the first call returns 2 + 3 = 5.
				ServerDay::Write(account, now, TakenNote(task), 1);
				cookies += task.cookies;
			}
		}
		return cookies;
	}

	// Returns null for an unknown id, which callers have to test since ids come from the client.
	// The array is taken by reference to keep its size.
	template <class T, size_t N> const T *FindById(const T (&all)[N], const Text &id)
	{
		auto found = ranges::find_if(all, [&](const T &item) { return id == item.id; });
		return found == end(all) ? nullptr : found;
	}

	Json TaskList(const Account &account, double now)
	{
		Json list = Json::Array();
		for(const Task &task : TASKS) {
			// Progress is cut off at the target: 14 caught fish show as 10 of 10.
			list.Append({
				{"id", task.id},
				{"name", task.name},
				{"icon", task.icon},
				{"done", min<int64_t>(ServerDay::TaskProgress(account, now, task.counter), task.target)},
				{"target", task.target},
				{"cookies", task.cookies},
				{"taken", IsTaken(account, now, task)},
			});
		}
		return list;
	}

	// Shows the resolved item and what is left of it today, by the same functions that the
	// purchase uses, so that both agree.
	Json PrizeList(const Account &account, const Feast &feast)
	{
		Json list = Json::Array();
		for(const Prize &prize : PRIZES) {
			list.Append({
				{"id", prize.id},
				{"thing", ItemNameOf(account, prize)},
				{"count", prize.Count(account)},
				{"price", prize.price},
				{"left", LeftToday(account, feast, prize)},
			});
		}
		return list;
	}

	Json StepList(const Account &account, const Feast &feast)
	{
		Json list = Json::Array();
		for(const Step &step : STEPS) {
			list.Append({
				{"id", step.id},
				{"need", step.cookies},
				{"coins", Worth::ScaledGift(account, step.coins)},
				{"taken", feast.IsTaken(step)},
			});
		}
		return list;
	}
}

Json CookieFeast::Page(const Account &account, double now, const Text &id, int64_t end)
{
	const Feast feast = FeastOf(account, now);
	// Two different sums: cookies are those in the bag, earned is what the steps are measured by.
	Json info{{"endTime", end}, {"cookies", account.Count(Account::COOKIE)}, {"earned", feast.earned}};
	if(id == "theme_task")
		info.Set("list", TaskList(account, now));
	else if(id == "theme_exchange")
		info.Set("list", PrizeList(account, feast));
	else
		info.Set("list", StepList(account, feast));
	return info;
}

// Cookies for tasks of the player's last day come by mail.
UNCOLLECTED(ServerDay::TODAY)
{
	Account &account = server.account;
	const double last = ServerDay::LastActiveDayStart(account, server.Now());
	// Without an earlier active day there is nothing to settle, and tasks count only if the feast
	// was open on that day, even if it has ended since.
	if(last <= 0 || !Timetable::IsOpen(account, last, "theme_task"))
		return;
	// Works with the time of the last day, not the current one; otherwise today's progress and
	// marks would be used.
	const int64_t cookies = ClaimTasks(account, last);
	if(!cookies)
		return;
	// The cookies count as earned right away, though they themselves come by mail, so they can
	// make a step ready before the letter is opened.
	Feast feast = FeastOf(account, server.Now());
	feast.earned += cookies;
	account.Write(FEAST, feast);
	Mailbox::WriteUncollected(account, server.Now(), "string_notice_feast", {{Account::COOKIE, cookies}}, "string_letter_feast");
}

NEXT_RUN("theme_task")
{
	// The plain note is enough here, as steps depend on earned and taken ones, not on the day's
	// purchases.
	const Feast feast = server.account.Read(FEAST);
	int64_t coins = 0;
	// Adds up steps that were reached but not taken: with 20 earned and "s1" taken, these are "s2"
	// and "s3", from bases of 8000 and 20,000.
	for(const Step &step : STEPS)
		coins += feast.IsReady(step) ? Worth::ScaledGift(server.account, step.coins) : 0;
	Mailbox::WriteUncollected(server.account, server.Now(), "string_notice_feast", {{Account::COINS, coins}}, "string_letter_feast_coins");
	// Clears earned cookies, taken steps and purchases together, so the next run starts from zero.
	server.account.Remove(FEAST);
}

RED_DOT("theme_task")
{
	return int(ranges::count_if(TASKS, [&](const Task &task) { return IsReady(account, now, task); }));
}

RED_DOT("theme_exchange")
{
	const Feast feast = FeastOf(account, now);
	// Counts prizes that can be paid for one at a time; the cookies may not be enough for all of
	// them together.
	return int(ranges::count_if(PRIZES,
		[&](const Prize &prize) { return account.Count(Account::COOKIE) >= prize.price && LeftToday(account, feast, prize) > 0; }));
}

RED_DOT("theme_schedule")
{
	const Feast feast = account.Read(FEAST);
	return int(ranges::count_if(STEPS, [&](const Step &step) { return feast.IsReady(step); }));
}

// Feeds the counter of task "4".
ON_SPIN { ServerDay::AddToTask(server.account, server.Now(), ServerDay::SPINS_WON, spin.CountFor("win")); }

// Takes the cookies of a task, or the coins of a step, and all others that are ready.
ANSWER("activity_fish_theme_get_task_reward")
{
	const Text id = params.At("theme_task_id").ToText();
	const Task *task = FindById(TASKS, id);
	const Step *step = FindById(STEPS, id);
	Feast feast = FeastOf(account, Now());

	Text itemName;
	int64_t count = 0;
	// The requested task has to be ready itself; only then are the others claimed along with it.
	if(task && IsReady(account, Now(), *task)) {
		itemName = Account::COOKIE;
		count = ClaimTasks(account, Now());
		// Raises the earned sum alone. The cookies to spend are added further down, with the coins
		// of the other branch.
		feast.earned += count;
	}
	else if(step && feast.IsReady(*step)) {
		itemName = Account::COINS;
		// Each step is marked in the copy as it is counted. With 20 earned and none taken, the
		// first three are paid, from bases of 30,000 in sum, and steps becomes "s1 s2 s3 ".
		for(const Step &ready : STEPS) {
			if(feast.IsReady(ready)) {
				feast.steps += ready.id + Text(" ");
				count += Worth::ScaledGift(account, ready.coins);
			}
		}
	}
	else
		return Reply({{"code", 1}});

	account.Write(FEAST, feast);
	account.Add(itemName, count);
	Reply({{"reward", {{itemName, count}}}});
	// Sent after the writes, so that the list shows the new state.
	ActivityList::SendAgain(server);
}

ANSWER("activity_fish_theme_exchange_reward")
{
	const Prize *prize = FindById(PRIZES, params.At("theme_exchange_id").ToText());
	Feast feast = FeastOf(account, Now());
	// The order matters: the null test protects the other two, and the charge comes last, so an
	// unknown or used up prize costs no cookies.
	if(!prize || LeftToday(account, feast, *prize) < 1 || !account.Charge(Account::COOKIE, prize->price))
		return Reply({{"code", 1}});
	feast.CountBought(*prize);
	account.Write(FEAST, feast);
	// Name and count are fixed before the item is added, so the reply tells exactly what was paid
	// even if the addition changes what the prize would stand for.
	const Text itemName = ItemNameOf(account, *prize);
	const int64_t count = prize->Count(account);
	account.Add(itemName, count);
	Reply({{"reward", {{itemName, count}}}});
	ActivityList::SendAgain(server);
}
}
