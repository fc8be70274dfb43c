/*
 * Keeps named values per day in two saved slots, one for the latest day and one for the day before
 * it. Reading picks the slot whose day number fits the given time, or starts a fresh set. A write
 * changes such a copy and passes it to Save, which chooses the slot by comparing day numbers.
 */
#include "DailyValues.h"

#include "ServerDay.h"

using namespace std;

namespace Rivu {
namespace {
	const SavedValue<Json> DAY_BEFORE{"dayBefore"};

	// The day to which values belong; none when there are none.
	optional<int64_t> DayOf(const Json &values) { return values ? optional(values.At("day").As<int64_t>()) : nullopt; }
}

optional<double> DailyValues::LastActiveDayStart(const Account &account, double now)
{
	for(const SavedValue<Json> *savedDay : {&LATEST_DAY, &DAY_BEFORE}) {
		if(optional<int64_t> day = DayOf(account.Read(*savedDay)); day && *day < ServerDay::DayNumber(now))
			return double(*day * ServerDay::DAY_SECONDS);
	}
	return {};
}

void DailyValues::Count(Account &account, double now, Counter counter, int64_t added)
{
	Write(account, now, SavedValue<int64_t>{to_string(counter)}, CountOf(account, now, counter) + added);
}

int64_t DailyValues::CountOf(const Account &account, double now, Counter counter)
{
	return Read(account, now, SavedValue<int64_t>{to_string(counter)});
}

Json DailyValues::ValuesOf(const Account &account, double now)
{
	for(const SavedValue<Json> *savedDay : {&LATEST_DAY, &DAY_BEFORE}) {
		if(Json values = account.Read(*savedDay); DayOf(values) == ServerDay::DayNumber(now))
			return values;
	}
	return {{"day", ServerDay::DayNumber(now)}};
}

void DailyValues::Save(Account &account, const Json &values)
{
	const Json latest = account.Read(LATEST_DAY);
	const int64_t day = *DayOf(values);
	const int64_t latestDay = DayOf(latest).value_or(day);
	// With day 5 saved as the latest, values of day 6 first push day 5 to DAY_BEFORE, while values
	// of day 4 go to DAY_BEFORE themselves.
	if(latestDay < day)
		account.Write(DAY_BEFORE, latest);
	account.Write(latestDay > day ? DAY_BEFORE : LATEST_DAY, values);
}
}
