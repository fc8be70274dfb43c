// The feast: daily tasks earn cookies, a shop has prizes for them, and many earned cookies bring extra coins.
#include "CookieFeast.h"

#include "ActivityList.h"
#include "Answer.h"
#include "EventRuns.h"
#include "Mailbox.h"
#include "RedDots.h"
#include "ServerDay.h"
#include "Spares.h"
#include "Spins.h"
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
		int64_t Count(const Books &books) const { return thing == Text(Books::COINS) ? Worth::Gift(books, 20, count) : count; }
	};
	// A cookie buys things worth some twenty shots. `most` is the limit for a day.
	constexpr Prize PRIZES[] = {{"1", Books::COINS, 5000, 1, 1}, {"3", Books::TORPEDO_SHARK, 3, 2, 1}, {"2", Books::DIAMONDS, 10, 3, 3},
		{"4", LASER, 1, 6, 1}, {"5", WINGS, 1, 9, 1}, {"6", Books::LASER_BATTERY, 1, 15, 1}};
	// Coins for cookies earned so far. A player who misses one day still reaches the last step.
	struct Step {
		const char *id;
		int need;
		int64_t coins;
	};
	constexpr Step STEPS[] = {{"s1", 2, 2000}, {"s2", 9, 8000}, {"s3", 18, 20000}, {"s4", 36, 40000}, {"s5", 54, 100000}};

	constexpr const char *NOTE = "feast";

	int BoxOf(const Books &books)
	{
		constexpr int BOXES[] = {ItemId::WINGBOX_LIGHT, ItemId::WINGBOX_DRAGON, ItemId::WINGBOX_PHOENIX};
		auto box = ranges::find_if(BOXES, [&](int one) { return !Wings::IsHis(books, one); });
		return box == end(BOXES) ? BOXES[0] : *box;
	}
	Text ThingOf(const Books &books, const Prize &prize)
	{
		return prize.thing == Text(LASER) ? Books::Item(Worth::Laser(books))
			: prize.thing == Text(WINGS)
			? Books::Item(BoxOf(books))
			: prize.thing;
	}

	// Earned cookies and taken steps, and the prizes bought today.
	Json NotesOf(const Books &books, double now)
	{
		Json notes = books.notes.At(NOTE);
		if(!notes)
			return {{"day", ServerDay::Number(now)}, {"earned", 0}, {"steps", ""}, {"today", Json::Object()}};
		if(notes.At("day").As<int64_t>() != ServerDay::Number(now)) {
			notes.Set("day", ServerDay::Number(now));
			notes.Set("today", Json::Object());
		}
		return notes;
	}
	int Taken(const Json &notes, const Text &key) { return notes.At("today").Has(key) ? notes.At("today").At(key).As<int>() : 0; }
	int Left(const Books &books, const Json &notes, const Prize &prize)
	{
		return !Spares::Has(books, ThingOf(books, prize)) ? prize.most - Taken(notes, Text("prize") + prize.id) : 0;
	}

	bool IsReady(const Json &notes, const Step &step)
	{
		return notes.At("earned").As<int>() >= step.need && notes.At("steps").ToText().find(step.id) == Text::npos;
	}

	Text Mark(const Task &task) { return Text("feast") + task.id; }
	bool IsReady(const Books &books, double now, const Task &task)
	{
		return ServerDay::Done(books, now, task.counter) >= task.target && !ServerDay::Notes(books, now).Has(Mark(task));
	}
	// Marks the task as taken and returns its cookies, which the caller has to book.
	int Take(Books &books, double now, const Task &task)
	{
		Json day = ServerDay::Notes(books, now);
		day.Set(Mark(task), 1);
		ServerDay::Keep(books, day);
		return task.cookies;
	}

	template <class T, size_t N> const T *Find(const T (&all)[N], const Text &id)
	{
		auto it = ranges::find_if(all, [&](const T &one) { return id == one.id; });
		return it == end(all) ? nullptr : it;
	}
}

Json CookieFeast::Page(const Books &books, double now, const Text &id, int64_t end)
{
	Json notes = NotesOf(books, now), info{{"endTime", end}, {"cookies", books.Count(Books::COOKIE)}}, list = Json::Array();
	if(id == "theme_task")
		for(const Task &t : TASKS)
			list.Append({{"id", t.id}, {"name", t.name}, {"icon", t.icon},
				{"done", min<int64_t>(ServerDay::Done(books, now, t.counter), t.target)}, {"target", t.target}, {"cookies", t.cookies},
				{"taken", ServerDay::Notes(books, now).Has(Mark(t))}});
	else if(id == "theme_exchange")
		for(const Prize &p : PRIZES)
			list.Append({{"id", p.id}, {"thing", ThingOf(books, p)}, {"count", p.Count(books)}, {"price", p.price},
				{"left", Left(books, notes, p)}});
	else
		for(const Step &s : STEPS)
			list.Append({{"id", s.id}, {"need", s.need}, {"coins", Worth::Grown(books, s.coins)},
				{"taken", notes.At("steps").ToText().find(s.id) != Text::npos}});
	info.Set("earned", notes.At("earned"));
	info.Set("list", list);
	return info;
}

// Cookies for tasks of the player's last day come by mail.
LEFT_OVER("today")
{
	Books &books = server.books;
	double last = ServerDay::Before(books, server.Now());
	if(last <= 0 || !Timetable::IsOpen(books, last, "theme_task"))
		return;
	int64_t cookies = 0;
	for(const Task &task : TASKS)
		cookies += IsReady(books, last, task) ? Take(books, last, task) : 0;
	if(!cookies)
		return;
	Json notes = NotesOf(books, server.Now());
	notes.Set("earned", notes.At("earned").As<int64_t>() + cookies);
	books.notes.Set(NOTE, notes);
	Mailbox::WriteLeft(books, server.Now(), "string_notice_feast", {{Books::COOKIE, cookies}}, "string_letter_feast");
}

NEXT_RUN("theme_task")
{
	Json notes = NotesOf(server.books, server.Now());
	int64_t coins = 0;
	for(const Step &step : STEPS)
		coins += IsReady(notes, step) ? Worth::Grown(server.books, step.coins) : 0;
	Mailbox::WriteLeft(server.books, server.Now(), "string_notice_feast", {{Books::COINS, coins}}, "string_letter_feast_coins");
	server.books.notes.Remove(NOTE);
}

RED_DOT("theme_task")
{
	return int(ranges::count_if(TASKS, [&](const Task &task) { return IsReady(books, now, task); }));
}

RED_DOT("theme_exchange")
{
	Json notes = NotesOf(books, now);
	return int(ranges::count_if(PRIZES,
		[&](const Prize &prize) { return books.Count(Books::COOKIE) >= prize.price && Left(books, notes, prize) > 0; }));
}

RED_DOT("theme_schedule")
{
	Json notes = NotesOf(books, now);
	return int(ranges::count_if(STEPS, [&](const Step &step) { return IsReady(notes, step); }));
}

SPUN { ServerDay::Count(server.books, server.Now(), ServerDay::SPINS_WON, spun.For("win")); }

// Takes the cookies of a task, or the coins of a step, and all others that are ready.
ANSWER("activity_fish_theme_get_task_reward")
{
	Text id = params.At("theme_task_id").ToText();
	Json notes = NotesOf(books, Now()), paid = Json::Object();
	if(const Task *asked = Find(TASKS, id); asked && IsReady(books, Now(), *asked)) {
		int cookies = 0;
		for(const Task &task : TASKS)
			cookies += IsReady(books, Now(), task) ? Take(books, Now(), task) : 0;
		notes.Set("earned", notes.At("earned").As<int>() + cookies);
		paid.Set(Books::COOKIE, cookies);
	}
	else if(const Step *opened = Find(STEPS, id); opened && IsReady(notes, *opened)) {
		int64_t coins = 0;
		for(const Step &step : STEPS)
			if(IsReady(notes, step)) {
				notes.Set("steps", notes.At("steps").ToText() + step.id + " ");
				coins += Worth::Grown(books, step.coins);
			}
		paid.Set(Books::COINS, coins);
	}
	else
		return Reply({{"code", 1}});
	books.notes.Set(NOTE, notes);
	for(const auto &[thing, count] : paid.Members())
		books.Add(thing, count.As<int64_t>());
	Reply({{"reward", paid}});
	ActivityList::TellAnew(server);
}

ANSWER("activity_fish_theme_exchange_reward")
{
	const Prize *prize = Find(PRIZES, params.At("theme_exchange_id").ToText());
	Json notes = NotesOf(books, Now());
	Text key = prize ? Text("prize") + prize->id : "";
	if(!prize || Left(books, notes, *prize) < 1 || !books.Pay(Books::COOKIE, prize->price))
		return Reply({{"code", 1}});
	notes.At("today").Set(key, Taken(notes, key) + 1);
	books.notes.Set(NOTE, notes);
	Text thing = ThingOf(books, *prize);
	int64_t count = prize->Count(books);
	books.Add(thing, count);
	Reply({{"reward", {{thing, count}}}});
	ActivityList::TellAnew(server);
}
}
