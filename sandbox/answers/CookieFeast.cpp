// The feast: daily tasks earn cookies, a shop has prizes for them, and many earned cookies bring extra coins.
#include "CookieFeast.h"

#include "ActivityList.h"
#include "Answer.h"
#include "EventRuns.h"
#include "Mailbox.h"
#include "ReadNote.h"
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
	struct Task {
		const char *id, *name, *icon;
		int counter, target, cookies;
	};
	constexpr Task TASKS[] = {{"1", "string_feast_fish", "clownfish", ServerDay::FISH, 10, 2},
		{"2", "string_feast_shots", "target", ServerDay::SHOTS, 100, 2}, {"3", "string_feast_spins", "slots", ServerDay::SPINS, 10, 2},
		{"4", "string_feast_wins", "victory", ServerDay::SPINS_WON, 5, 3}};
	// Placeholders for the laser that fits the player's cannon, and for wings that the player lacks.
	constexpr const char *LASER = "laser", *WINGS = "wings";
	struct Prize {
		const char *id, *thing;
		int64_t count;
		int price, most;

		int64_t Count(const Account &account) const
		{
			return thing == Text(Account::COINS) ? Worth::GiftOfShots(account, 20, count) : count;
		}
	};
	// A cookie buys things worth some twenty shots. `most` is the limit for a day.
	constexpr Prize PRIZES[] = {{"1", Account::COINS, 5000, 1, 1}, {"3", Account::TORPEDO_SHARK, 3, 2, 1},
		{"2", Account::DIAMONDS, 10, 3, 3}, {"4", LASER, 1, 6, 1}, {"5", WINGS, 1, 9, 1}, {"6", Account::LASER_BATTERY, 1, 15, 1}};
	// Coins for cookies earned so far. A player who misses one day still reaches the last step.
	struct Step {
		const char *id;
		int need;
		int64_t coins;
	};
	constexpr Step STEPS[] = {{"s1", 2, 2000}, {"s2", 9, 8000}, {"s3", 18, 20000}, {"s4", 36, 40000}, {"s5", 54, 100000}};

	constexpr const char *NOTE = "feast";

	int BoxOf(const Account &account)
	{
		constexpr int BOXES[] = {ItemId::WINGBOX_LIGHT, ItemId::WINGBOX_DRAGON, ItemId::WINGBOX_PHOENIX};
		auto box = ranges::find_if(BOXES, [&](int one) { return !Wings::OwnsForever(account, one); });
		return box == end(BOXES) ? BOXES[0] : *box;
	}

	Text ThingOf(const Account &account, const Prize &prize)
	{
		return prize.thing == Text(LASER) ? Account::Item(Worth::LaserCardFor(account))
			: prize.thing == Text(WINGS)
			? Account::Item(BoxOf(account))
			: prize.thing;
	}

	// Earned cookies and taken steps, and the prizes bought today.
	Json NotesOf(const Account &account, double now)
	{
		Json notes = ReadNote<Json>(account, NOTE);
		if(!notes)
			return {{"day", ServerDay::DayNumber(now)}, {"earned", 0}, {"steps", ""}, {"today", Json::Object()}};
		if(notes.At("day").As<int64_t>() != ServerDay::DayNumber(now)) {
			notes.Set("day", ServerDay::DayNumber(now));
			notes.Set("today", Json::Object());
		}
		return notes;
	}

	int Taken(const Json &notes, const Text &key) { return notes.At("today").Has(key) ? notes.At("today").At(key).As<int>() : 0; }

	int Left(const Account &account, const Json &notes, const Prize &prize)
	{
		return !SpareItems::WouldBeSpare(account, ThingOf(account, prize)) ? prize.most - Taken(notes, Text("prize") + prize.id) : 0;
	}

	bool IsReady(const Json &notes, const Step &step)
	{
		return notes.At("earned").As<int>() >= step.need && notes.At("steps").ToText().find(step.id) == Text::npos;
	}

	Text Mark(const Task &task) { return Text("feast") + task.id; }

	bool IsReady(const Account &account, double now, const Task &task)
	{
		return ServerDay::TaskCount(account, now, task.counter) >= task.target && !ServerDay::NotesOfToday(account, now).Has(Mark(task));
	}

	// Marks the task as taken and returns its cookies, which the caller has to book.
	int ClaimTask(Account &account, double now, const Task &task)
	{
		Json day = ServerDay::NotesOfToday(account, now);
		day.Set(Mark(task), 1);
		ServerDay::SaveNotes(account, day);
		return task.cookies;
	}

	template <class T, size_t N> const T *Find(const T (&all)[N], const Text &id)
	{
		auto it = ranges::find_if(all, [&](const T &one) { return id == one.id; });
		return it == end(all) ? nullptr : it;
	}
}

Json CookieFeast::Page(const Account &account, double now, const Text &id, int64_t end)
{
	Json notes = NotesOf(account, now), info{{"endTime", end}, {"cookies", account.Count(Account::COOKIE)}}, list = Json::Array();
	if(id == "theme_task")
		for(const Task &t : TASKS)
			list.Append({{"id", t.id}, {"name", t.name}, {"icon", t.icon},
				{"done", min<int64_t>(ServerDay::TaskCount(account, now, t.counter), t.target)}, {"target", t.target},
				{"cookies", t.cookies}, {"taken", ServerDay::NotesOfToday(account, now).Has(Mark(t))}});
	else if(id == "theme_exchange")
		for(const Prize &p : PRIZES)
			list.Append({{"id", p.id}, {"thing", ThingOf(account, p)}, {"count", p.Count(account)}, {"price", p.price},
				{"left", Left(account, notes, p)}});
	else
		for(const Step &s : STEPS)
			list.Append({{"id", s.id}, {"need", s.need}, {"coins", Worth::ScaledGift(account, s.coins)},
				{"taken", notes.At("steps").ToText().find(s.id) != Text::npos}});
	info.Set("earned", notes.At("earned"));
	info.Set("list", list);
	return info;
}

// Cookies for tasks of the player's last day come by mail.
UNCOLLECTED("today")
{
	Account &account = server.account;
	double last = ServerDay::LastActiveDay(account, server.Now());
	if(last <= 0 || !Timetable::IsOpen(account, last, "theme_task"))
		return;
	int64_t cookies = 0;
	for(const Task &task : TASKS)
		cookies += IsReady(account, last, task) ? ClaimTask(account, last, task) : 0;
	if(!cookies)
		return;
	Json notes = NotesOf(account, server.Now());
	notes.Set("earned", notes.At("earned").As<int64_t>() + cookies);
	account.notes.Set(NOTE, notes);
	Mailbox::WriteUncollected(account, server.Now(), "string_notice_feast", {{Account::COOKIE, cookies}}, "string_letter_feast");
}

NEXT_RUN("theme_task")
{
	Json notes = NotesOf(server.account, server.Now());
	int64_t coins = 0;
	for(const Step &step : STEPS)
		coins += IsReady(notes, step) ? Worth::ScaledGift(server.account, step.coins) : 0;
	Mailbox::WriteUncollected(server.account, server.Now(), "string_notice_feast", {{Account::COINS, coins}}, "string_letter_feast_coins");
	server.account.notes.Remove(NOTE);
}

RED_DOT("theme_task")
{
	return int(ranges::count_if(TASKS, [&](const Task &task) { return IsReady(account, now, task); }));
}

RED_DOT("theme_exchange")
{
	Json notes = NotesOf(account, now);
	return int(ranges::count_if(PRIZES,
		[&](const Prize &prize) { return account.Count(Account::COOKIE) >= prize.price && Left(account, notes, prize) > 0; }));
}

RED_DOT("theme_schedule")
{
	Json notes = NotesOf(account, now);
	return int(ranges::count_if(STEPS, [&](const Step &step) { return IsReady(notes, step); }));
}

ON_SPIN { ServerDay::CountTask(server.account, server.Now(), ServerDay::SPINS_WON, spin.CountFor("win")); }

// Takes the cookies of a task, or the coins of a step, and all others that are ready.
ANSWER("activity_fish_theme_get_task_reward")
{
	Text id = params.At("theme_task_id").ToText();
	Json notes = NotesOf(account, Now()), paid = Json::Object();
	if(const Task *asked = Find(TASKS, id); asked && IsReady(account, Now(), *asked)) {
		int cookies = 0;
		for(const Task &task : TASKS)
			cookies += IsReady(account, Now(), task) ? ClaimTask(account, Now(), task) : 0;
		notes.Set("earned", notes.At("earned").As<int>() + cookies);
		paid.Set(Account::COOKIE, cookies);
	}
	else if(const Step *opened = Find(STEPS, id); opened && IsReady(notes, *opened)) {
		int64_t coins = 0;
		for(const Step &step : STEPS)
			if(IsReady(notes, step)) {
				notes.Set("steps", notes.At("steps").ToText() + step.id + " ");
				coins += Worth::ScaledGift(account, step.coins);
			}
		paid.Set(Account::COINS, coins);
	}
	else
		return Reply({{"code", 1}});
	account.notes.Set(NOTE, notes);
	for(const auto &[thing, count] : paid.Members())
		account.Add(thing, count.As<int64_t>());
	Reply({{"reward", paid}});
	ActivityList::SendAgain(server);
}

ANSWER("activity_fish_theme_exchange_reward")
{
	const Prize *prize = Find(PRIZES, params.At("theme_exchange_id").ToText());
	Json notes = NotesOf(account, Now());
	Text key = prize ? Text("prize") + prize->id : "";
	if(!prize || Left(account, notes, *prize) < 1 || !account.Charge(Account::COOKIE, prize->price))
		return Reply({{"code", 1}});
	notes.At("today").Set(key, Taken(notes, key) + 1);
	account.notes.Set(NOTE, notes);
	Text thing = ThingOf(account, *prize);
	int64_t count = prize->Count(account);
	account.Add(thing, count);
	Reply({{"reward", {{thing, count}}}});
	ActivityList::SendAgain(server);
}
}
