/*
 * Runs a fishing event with three tasks. While a race lasts, a listener counts the player's own
 * catches in one note. Taking a prize checks that count, adds the task's id to a second note and
 * pays the coins. At the next run, prizes that were reached but not taken go into a letter, and
 * both notes are emptied.
 */
#include "Answer.h"
#include "EventRuns.h"
#include "Mailbox.h"
#include "ReadNote.h"
#include "TableServer.h"
#include "Timetable.h"
#include "Worth.h"

using namespace std;

namespace Rivu {
namespace {
	struct Task {
		const char *id, *name, *icon;
		int target, prize;
	};
	// The first two can be reached on the last day with some minutes of fishing a day.
	constexpr Task TASKS[] = {{"1", "string_regatta_sail", "blue-dolphin", 400, 10'000},
		{"2", "string_regatta_fish", "clownfish", 150, 25'000}, {"3", "string_regatta_shark", "grey-shark", 3, 100'000}};
	constexpr const char *DONE = "races", *TAKEN = "regatta";
	constexpr int TROPICAL[] = {1102, 1115}, SHARKS[] = {1201, 1203};

	int Caught(const Account &account, const Text &id)
	{
		int caught = 0;
		ReadMember(account.notes.At(DONE), id, caught);
		return caught;
	}

	// Held at the target for show, while the stored count goes on: 430 catches of 400 appear as
	// 400.
	int Done(const Account &account, const Task &task) { return min(Caught(account, task.id), task.target); }
	int64_t Prize(const Account &account, const Task &task) { return Worth::ScaledGift(account, task.prize); }

	bool IsReady(const Account &account, const Task &task)
	{
		// The note of taken prizes is a row of ids, such as "13" after the first and third. The
		// search works because each id is a single character; an id of "12" would be found once 1
		// and 2 were taken.
		return Done(account, task) >= task.target && account.notes.At(TAKEN).ToText().find(task.id) == Text::npos;
	}

	optional<Timetable::Run> Race(const Sandbox &server) { return Timetable::CurrentRun(server.account, server.Now(), "regatta"); }

	[[maybe_unused]] const bool isListening = TableServer::AddCatchListener([](Sandbox &server, TableServer::Caught &caught) {
		if(!caught.isOwn || !Race(server))
			return;
		auto is = [&](span<const int> kinds) { return int(ranges::find(kinds, caught.kind) != end(kinds)); };
		const Account &account = server.account;
		// Replaces the whole note, so all three counts must be written each time. A catch of kind
		// 1102 adds 1 to the first and second task and leaves the third as it is.
		server.account.notes.Set(DONE,
			{{"1", Caught(account, "1") + 1}, {"2", Caught(account, "2") + is(TROPICAL)}, {"3", Caught(account, "3") + is(SHARKS)}});
	});
}

NEXT_RUN("regatta")
{
	int64_t coins = 0;
	for(const Task &task : TASKS)
		coins += IsReady(server.account, task) ? Prize(server.account, task) : 0;
	// Must come before the notes are emptied, since IsReady needs both to find the prizes still
	// owed.
	Mailbox::WriteUncollected(server.account, server.Now(), "string_regatta_button", {{Account::COINS, coins}}, "string_letter_regatta");
	server.account.notes.Set(DONE, Json::Object());
	server.account.notes.Set(TAKEN, "");
}

// A few races with a prize each.
ANSWER("activity_fish_regatta")
{
	Json tasks = Json::Array();
	optional<Timetable::Run> race = Race(server);
	// Without a race the window gets no time and an empty list.
	if(!race)
		return Reply({{"left", 0}, {"tasks", tasks}});
	for(const Task &t : TASKS)
		tasks.Append({{"id", t.id}, {"name", t.name}, {"icon", t.icon}, {"done", Done(account, t)}, {"target", t.target},
			{"prize", Prize(account, t)}, {"taken", account.notes.At(TAKEN).ToText().find(t.id) != Text::npos}});
	Reply({{"left", race->ends - int64_t(Now())}, {"tasks", tasks}});
}

ANSWER("activity_fish_regatta_take")
{
	Text id = params.At("id").ToText(), taken = account.notes.At(TAKEN).ToText();
	for(const Task &t : TASKS)
		if(t.id == id && IsReady(account, t)) {
			// Marked as taken before the coins are added; a repeated request then fails in IsReady
			// and ends with code 1, like an unknown id.
			account.notes.Set(TAKEN, taken + id);
			account.Add(Account::COINS, Prize(account, t));
			return Reply({{"reward", {{Account::COINS, Prize(account, t)}}}});
		}
	Reply({{"code", 1}});
}
}
