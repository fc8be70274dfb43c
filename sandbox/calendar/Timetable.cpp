/*
 * Decides from a text file and the player's own day count whether a feature is open and when its
 * current run began and ends. Entries reloads the file when its modification time changes, and
 * CurrentRun does the arithmetic in whole days before it turns them into seconds. Players without
 * a saved first day skip the checks of day and cannon. The holiday depends on the calendar date
 * alone, unless a test setting replaces it.
 */
#include "Timetable.h"

#include "ServerDay.h"
#include "engine/core/DateTime.h"
#include "engine/system/Paths.h"
#include "sandbox/account/TestSettings.h"

using namespace std;

namespace Rivu {
namespace {
	const SavedValue<int64_t> FIRST_DAY{"firstDay"};

	// In days; a feature with a length of 0 stays for good.
	struct Entry {
		int64_t firstDay = 1, length = 0, interval = 0;
		// The cannon that the feature needs.
		int weaponId = 0;
	};

	map<Text, Entry> ReadEntries(const Text &file)
	{
		map<Text, Entry> entries;
		ifstream in(file);
		for(Text line; getline(in, line);) {
			istringstream words(line.substr(0, line.find('#')));
			Text name;
			// A line without a name and a first day is skipped, as are comments after #. The other
			// numbers may be missing and then stay 0.
			if(Entry entry; words >> name >> entry.firstDay) {
				words >> entry.length >> entry.interval >> entry.weaponId;
				entries[name] = entry;
			}
		}
		return entries;
	}

	// The entries of the timetable, which is read again after an edit.
	const map<Text, Entry> &Entries()
	{
		static const Text file = Paths::Root() + "sandbox/timetable.txt";
		static map<Text, Entry> entries;
		static filesystem::file_time_type readVersion;
		error_code error;
		// If the file's time cannot be read, the entries loaded before stay in use.
		if(auto version = filesystem::last_write_time(file, error); !error && version != readVersion) {
			readVersion = version;
			entries = ReadEntries(file);
		}
		return entries;
	}
}

optional<Timetable::Run> Timetable::CurrentRun(const Account &account, double now, const Text &feature)
{
	constexpr int64_t LONGEST_TURN = 3;
	auto found = Entries().find(feature);
	if(found == Entries().end())
		return Run{.endTime = Run::NEVER};

	Entry entry = found->second;
	const int64_t today = ServerDay::DayNumber(now);
	const optional<int> playerDay = PlayerDay(account, now);
	if(playerDay && (*playerDay < entry.firstDay || account.Read(Saved::BEST_CANNON) < entry.weaponId))
		return {};
	// Newcomers count the days from their first visit, all others from 1970.
	const int64_t first = entry.firstDay + (playerDay ? today - *playerDay : 0);
	if(!entry.length)
		return Run{.startTime = first * ServerDay::DAY_SECONDS, .endTime = Run::NEVER};

	// Only newcomers have a pause between two runs, unless short features take turns.
	if(!playerDay && entry.interval > LONGEST_TURN)
		entry.interval = entry.length;

	// The length is not 0 here, so neither is the step. With first day 3, length 2 and interval 7,
	// a newcomer on day 11 is 8 days past the first: run number 1 began on day 10 and lasts
	// through day 11.
	const int64_t step = max(entry.interval, entry.length);
	const int64_t number = (today - first) / step;
	const int64_t startDay = first + number * step;
	// Closed in the pause after a run, and for good after the first run when the interval is 0.
	if(today >= startDay + entry.length || (!entry.interval && number))
		return {};
	return Run{
		.startTime = startDay * ServerDay::DAY_SECONDS,
		.endTime = (startDay + entry.length) * ServerDay::DAY_SECONDS,
		.number = int(number),
	};
}

vector<Text> Timetable::Events()
{
	vector<Text> events;
	for(const auto &[name, entry] : Entries()) {
		if(entry.length)
			events.push_back(name);
	}
	return events;
}

bool Timetable::AppliesTo(const Account &account) { return account.Read(FIRST_DAY) != 0; }

int Timetable::DaysUntil(const Account &account, double now, const Text &feature)
{
	auto found = Entries().find(feature);
	const optional<int> playerDay = PlayerDay(account, now);
	// Also 0 for a feature that is not listed and for players whose days are not counted.
	return found != Entries().end() && playerDay ? int(max(found->second.firstDay - *playerDay, int64_t(0))) : 0;
}

optional<int> Timetable::PlayerDay(const Account &account, double now)
{
	if(!AppliesTo(account))
		return nullopt;
	// The first visit itself is day 1. A clock set back before it still gives 1.
	return int(max(ServerDay::DayNumber(now) - account.Read(FIRST_DAY) + 1, int64_t(1)));
}

Holiday Timetable::CurrentHoliday(const Account &account, double now)
{
	// Each is a month and a day.
	constexpr pair FIRST_SAINTS_DAY{10, 25}, LAST_SAINTS_DAY{11, 2};
	constexpr pair FIRST_CHRISTMAS_DAY{12, 18}, LAST_CHRISTMAS_DAY{1, 2};
	if(const optional<Holiday> staged = account.Find(TestSettings::HOLIDAY))
		return *staged;
	const DateTime today = DateTime::Utc(now);
	const pair<int, int> date{today.month, today.day};
	// Pairs compare by month, then by day. This range lies within one year, so both bounds must
	// hold; the Christmas range crosses the new year, so one is enough: December 20 passes the
	// first, January 1 the second.
	if(date >= FIRST_SAINTS_DAY && date <= LAST_SAINTS_DAY)
		return Holiday::ALL_SAINTS_DAY;
	return date >= FIRST_CHRISTMAS_DAY || date <= LAST_CHRISTMAS_DAY ? Holiday::CHRISTMAS : Holiday::NONE;
}

// On day number 100, day 3 saves 98, from which PlayerDay gets 100 - 98 + 1 = 3.
void Timetable::SetDay(Account &account, double now, int day) { account.Write(FIRST_DAY, ServerDay::DayNumber(now) - day + 1); }
}
