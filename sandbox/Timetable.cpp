/*
 * Decides from the lines of timetable.txt and the player's first day whether a feature is open,
 * and when its current run begins and ends. The account holds only the number of the first day;
 * the player's day and the runs are worked out anew from it and the clock at each call. Without a
 * first day, runs are laid out by the calendar, the same for all such players.
 */
#include "Timetable.h"

#include "DateTime.h"
#include "Files.h"
#include "ReadNote.h"
#include "ServerDay.h"
#include "Staging.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *FIRST_DAY = "firstDay";

	struct Line {
		int64_t day = 1, lasts = 0, again = 0;
		// The cannon that the feature needs.
		int weapon = 0;
	};

	const map<Text, Line> &Lines()
	{
		static const Text file = Paths::Root() + "sandbox/timetable.txt";
		static map<Text, Line> lines;
		static filesystem::file_time_type read;
		error_code error;
		// The file is parsed again only when its time of writing differs from the last one read.
		// If that time cannot be had, the lines read before stay in use.
		if(auto written = filesystem::last_write_time(file, error); !error && written != read) {
			read = written;
			lines.clear();
			ifstream in(file);
			for(Text text; getline(in, text);) {
				istringstream words(text.substr(0, text.find('#')));
				Text name;
				// A line needs a name and a day to count. Numbers left out after them stay 0.
				if(Line line; words >> name >> line.day) {
					words >> line.lasts >> line.again >> line.weapon;
					lines[name] = line;
				}
			}
		}
		return lines;
	}
}

int Timetable::PlayerDay(const Account &account, double now)
{
	int64_t first = ReadNote<int64_t>(account, FIRST_DAY);
	// A clock set back before the first day still gives day 1, because 0 is kept for players
	// without a first day.
	return first ? int(max(ServerDay::DayNumber(now) - first + 1, int64_t(1))) : 0;
}

// Day 3 on day number 100 stores 98, from which PlayerDay gets 100 - 98 + 1 = 3.
void Timetable::SetDay(Account &account, double now, int day) { account.notes.Set(FIRST_DAY, ServerDay::DayNumber(now) - day + 1); }

Text Timetable::Holiday(const Account &account, double now)
{
	if(optional<Text> chosen = Staging::Holiday(account))
		return *chosen;
	DateTime today = DateTime::Utc(now);
	int date = today.month * 100 + today.day;
	// The second range runs over the end of the year, from 18 December to 2 January, so its two
	// bounds are joined by "or".
	return date >= 1025 && date <= 1102 ? "1" : date >= 1218 || date <= 102 ? "2" : "0";
}

vector<Text> Timetable::Events()
{
	vector<Text> events;
	for(const auto &[name, line] : Lines())
		if(line.lasts)
			events.push_back(name);
	return events;
}

int Timetable::DaysUntil(const Account &account, double now, const Text &what)
{
	auto found = Lines().find(what);
	int day = PlayerDay(account, now);
	return found == Lines().end() || !day ? 0 : int(max(found->second.day - day, int64_t(0)));
}

optional<Timetable::Run> Timetable::CurrentRun(const Account &account, double now, const Text &what)
{
	auto found = Lines().find(what);
	if(found == Lines().end())
		return Run{0, Run::NEVER, 0};
	Line line = found->second;
	int64_t day = PlayerDay(account, now), today = ServerDay::DayNumber(now);
	if(day && (day < line.day || ReadNote<int>(account, "gunLevel") < line.weapon))
		return {};
	if(!line.lasts)
		return Run{(today - day + line.day) * ServerDay::DAY, Run::NEVER, 0};
	// For players who have been here for longer features follow each other, unless they take turns.
	constexpr int64_t IN_TURNS = 3;
	if(!day && line.again > IN_TURNS)
		line.again = line.lasts;
	// With day 3, lasts 2 and again 7, a player on day 11 at day number 110 has first = 102 and
	// number = 8 / 7 = 1. That run begins at 109 and ends at 111, so it is open. Taking the larger
	// of again and lasts keeps runs from overlapping and the divisor from being 0 when again is 0.
	int64_t first = day ? today - day + line.day : line.day, number = (today - first) / max(line.again, line.lasts),
			begins = first + number * max(line.again, line.lasts);
	// Without a repeat only run 0 exists.
	if(today >= begins + line.lasts || (!line.again && number))
		return {};
	return Run{begins * ServerDay::DAY, (begins + line.lasts) * ServerDay::DAY, int(number)};
}
}
