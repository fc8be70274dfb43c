/*
 * Walks a sandbox through a year day by day and prints when each event is open. MarkYear builds a
 * string for each event with one character a day, so a position in it is the day of the year,
 * counted from 0. DayWatcher reads from the server's answers which contest and feast a day has,
 * and MarkOf turns that into a letter. PrintMonths and PrintWeeklyVisits then cut and count these
 * strings.
 */
#include "WeekReports.h"

#include "client/core/CannonLevel.h"
#include "engine/core/DateTime.h"
#include "sandbox/answers/season/Season.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/calendar/Timetable.h"

using namespace std;

namespace Rivu {
namespace {
	// How the calendar marks an event.
	struct Mark {
		char letter;
		const char *meaning;
	};

	// The usual contests in the order of SeasonRun::Type, then those of the holidays.
	constexpr Mark CONTESTS[] = {{'b', "lucky bags"}, {'t', "tomatoes"}, {'c', "carambolas"}, {'P', "pumpkins"}, {'B', "bells"}};
	// These are indexes into CONTESTS, so the holiday marks must follow the usual ones directly,
	// pumpkins first.
	enum { PUMPKINS = SeasonRun::USUAL_TYPES, BELLS };
	constexpr Mark FIR{'F', "with its fir tree"};
	constexpr char OPEN = '#', CLOSED = '.';

	// Listens for the contest and the feast of a day.
	struct DayWatcher {
		// One of SeasonRun::Type.
		optional<int> contestType = {};
		bool hasFirTree = false;

		void Read(const Json &message)
		{
			const Json result = message.At("result");
			const Text action = result.IsObject() ? result.At("action").ToText() : "";
			if(action == "competition_get_base_info" && result.At("res").Has("type"))
				contestType = result.At("res").At("type").As<int>();
			if(action != "update")
				return;
			// One matching event among all those of the message is enough, and a later message
			// can't take it back.
			for(const Json &event : result.At("info").Items())
				hasFirTree |= event.At("Id").ToText() == "theme_task" && event.At("name").ToText() == "双旦冲刺";
		}

		char MarkOf(const Text &event, Holiday holiday) const
		{
			if(event == "theme_task" && hasFirTree)
				return FIR.letter;
			if(event != "competition" || !contestType)
				return OPEN;
			// Types count from 1 and the array from 0: type 2 gives 't'. An open contest without a
			// known type has got the plain mark above.
			if(*contestType != SeasonRun::HOLIDAY_TYPE)
				return CONTESTS[*contestType - 1].letter;
			return CONTESTS[holiday == Holiday::ALL_SAINTS_DAY ? PUMPKINS : BELLS].letter;
		}
	};

	// A mark for each day of that year, by event.
	map<Text, Text> MarkYear(int year)
	{
		constexpr int BEST_CANNON = CannonLevel::X25000;
		constexpr int FRAMES = 5;

		Sandbox::SetStartTime(DateTime{year}.UtcToUnix());
		Obj<Sandbox> server = New<Sandbox>();
		server->account.ResetToFirstVisit();
		server->account.Write(Saved::BEST_CANNON, BEST_CANNON);
		server->account.Write(Saved::LAST_CANNON, BEST_CANNON);
		Timetable::SetDay(server->account, server->Now(), 1);
		DayWatcher watcher;
		server->line.SetReceiver([&watcher](const Json &message) { watcher.Read(message); });

		map<Text, Text> days;
		// The frames add 0.25 seconds to each day, some 91 seconds in a year, which is too little
		// to skip a date.
		for(; DateTime::Utc(server->Now()).year <= year; Sandbox::SkipTime(double(ServerDay::DAY_SECONDS))) {
			// Without this reset, a day without an answer would take over the marks of the day
			// before.
			watcher = {};
			for(auto [cmd, action] : {pair("cmp_rank", "competition_get_base_info"), {"activity_fish", "update"}})
				server->Ask(cmd, action, {{"gameId", FISH_GAME}});
			for(int i = 0; i < FRAMES; ++i) {
				Time::Advance(0.05f);
				server->Update();
			}

			const Holiday holiday = Timetable::CurrentHoliday(server->account, server->Now());
			for(const Text &event : Timetable::Events()) {
				const bool isOpen = Timetable::IsOpen(server->account, server->Now(), event);
				// Closed days get a character too; otherwise the later days would move forward in
				// the string.
				days[event] += isOpen ? watcher.MarkOf(event, holiday) : CLOSED;
			}
		}
		return days;
	}

	// A line for each event, month by month.
	void PrintMonths(int year, const map<Text, Text> &days)
	{
		size_t first = 0;
		for(int month = 1; month <= 12; ++month) {
			// In December the division gives 1 and the remainder 0, so the end is January of the
			// next year; in May they give 0 and 5, hence June.
			const DateTime start{year, month}, end{year + month / 12, month % 12 + 1};
			const size_t length = size_t((end - start) / double(ServerDay::DAY_SECONDS));

			printf("\n%-28s", start.Format("yyyy-MM").c_str());
			for(size_t day = 1; day <= length; ++day)
				printf("%zu", day % 10);
			printf("\n");
			for(const auto &[event, marks] : days)
				printf("%-28s%s\n", event.c_str(), marks.substr(first, length).c_str());
			// February starts at position 31, after the days of January.
			first += length;
		}
	}

	void PrintWeeklyVisits(const map<Text, Text> &days)
	{
		printf("\non how many of 52 visits a player meets it who comes once a week, by the weekday\n");
		for(const auto &[event, marks] : days) {
			printf("%-28s", event.c_str());
			// Column 0 is the weekday of 1 January, not Monday.
			for(size_t weekday = 0; weekday < SimulatedPlayer::DAYS_PER_WEEK; ++weekday) {
				int visits = 0;
				for(size_t day = weekday; day < marks.size(); day += SimulatedPlayer::DAYS_PER_WEEK) {
					if(marks[day] != CLOSED)
						++visits;
				}

				printf(" %2d", visits);
			}
			printf("\n");
		}
	}
}

void PrintYear()
{
	constexpr int YEAR = 2027;
	const map<Text, Text> days = MarkYear(YEAR);
	printf("competition:");
	for(const Mark &contest : CONTESTS)
		printf(" %c %s,", contest.letter, contest.meaning);
	printf(" theme_task: %c %s\n", FIR.letter, FIR.meaning);
	PrintMonths(YEAR, days);
	PrintWeeklyVisits(days);
}
}
