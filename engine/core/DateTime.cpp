/*
 * Converts between calendar fields and microseconds since 1970, which carry the arithmetic and the
 * conversions from Unix time. FromMicros turns such a count back into fields and checks its range.
 * Parse and Format walk through a pattern with the same ForEachPart, so a letter means the same
 * field to both. Only Local and LocalToUnix depend on the device's time zone.
 */
#include "DateTime.h"

#include "Clock.h"
#include "Maths.h"

using namespace std;
using namespace std::chrono;

namespace Engine {
namespace {
	constexpr int64_t MICROS_PER_SECOND = 1'000'000;
	constexpr int64_t MICROS_PER_DAY = DateTime::DAY_SECONDS * MICROS_PER_SECOND;
	// The years from 1 to 9999.
	constexpr int64_t MIN_MICROS = -719162 * MICROS_PER_DAY;
	constexpr int64_t MAX_MICROS = 2932897 * MICROS_PER_DAY - 1;

	int64_t ToMicros(double seconds)
	{
		// Written as a negation so that NaN is refused, too. The limit keeps the product below
		// 1e18, which fits into 64 bits.
		if(!(abs(seconds) < 1e12))
			throw RangeError("a moment outside all calendars");
		return llround(seconds * MICROS_PER_SECOND);
	}

	struct Letter {
		char letter;
		int DateTime::*field;
	};
	// Microseconds have no letter: Format leaves them out, and Parse leaves them at zero.
	constexpr Letter LETTERS[] = {
		{'y', &DateTime::year},
		{'M', &DateTime::month},
		{'d', &DateTime::day},
		{'H', &DateTime::hour},
		{'m', &DateTime::minute},
		{'s', &DateTime::second},
	};

	// Calls `each` for every part of a pattern: a field with its number of digits, or a literal character without a field.
	template <class F> void ForEachPart(const Text &pattern, F each)
	{
		// "yyyy-MM" gives three parts: the year with 4 digits, the literal "-", and the month with
		// 2.
		for(size_t i = 0, end; i < pattern.size(); i = end) {
			auto known = ranges::find(LETTERS, pattern[i], &Letter::letter);
			const bool isField = known != std::end(LETTERS);
			end = isField ? min(pattern.find_first_not_of(pattern[i], i), pattern.size()) : i + 1;
			each(isField ? known->field : nullptr, end - i, pattern[i]);
		}
	}
}

DateTime DateTime::Now() { return Local(double(Clock::UnixMillis()) / 1000); }

DateTime DateTime::Local(double unixSeconds)
{
	const int64_t micros = ToMicros(unixSeconds);
	// Rounds down, since a cast would round towards zero: half a second before 1970 belongs to
	// second -1, not 0.
	time_t moment = floor<chrono::seconds>(microseconds(micros)).count();
	tm local{};
	localtime_r(&moment, &local);
	// Shifts the count itself by the zone's offset, which keeps the fraction of the second that
	// `tm` cannot hold.
	return FromMicros(micros + local.tm_gmtoff * MICROS_PER_SECOND);
}

DateTime DateTime::Utc(double unixSeconds) { return FromMicros(ToMicros(unixSeconds)); }

double DateTime::LocalToUnix() const
{
	tm local{};
	local.tm_year = year - 1900;
	local.tm_mon = month - 1;
	local.tm_mday = day;
	local.tm_hour = hour;
	local.tm_min = minute;
	local.tm_sec = second;
	// Lets mktime find out whether summer time applies on that date.
	local.tm_isdst = -1;
	return double(mktime(&local)) + double(microsecond) / MICROS_PER_SECOND;
}

DateTime DateTime::Parse(const Text &text, const Text &pattern)
{
	DateTime result;
	size_t at = 0;
	auto refuse = [&] { throw ParseError("\"" + text + "\" is no date of the form " + pattern); };

	ForEachPart(pattern, [&](int DateTime::*field, size_t digits, char c) {
		if(!field) {
			if(at == text.size() || text[at++] != c)
				refuse();
			return;
		}

		// Stops after the allowed number of digits, so that fields may follow each other directly:
		// "HHmm" reads "0730" as 7 and 30.
		size_t end = at;
		while(end < text.size() && isdigit(uint8_t(text[end])) && end - at < max<size_t>(digits, 2))
			++end;
		if(end - at < digits)
			refuse();
		from_chars(&text[at], &text[end], result.*field);
		at = end;
	});

	// Digits alone do not make a date: this refuses the 31st of April, and the 29th of February
	// outside leap years.
	const bool isDate = result.year >= 1 && (chrono::year(result.year) / result.month / result.day).ok();
	const bool isTime = result.hour <= 23 && result.minute <= 59 && result.second <= 59;
	if(at != text.size() || !isDate || !isTime)
		refuse();
	return result;
}

Text DateTime::Format(const Text &pattern) const
{
	Text text;
	ForEachPart(pattern, [&](int DateTime::*field, size_t digits, char c) {
		Text number = field ? to_string(this->*field) : Text(1, c);
		// "yy" shortens 1987 to "87". Otherwise a longer number stays whole, as 12 does for "M",
		// and a shorter one gets zeros in front, as 7 becomes "07" for "MM".
		if(digits == 2 && number.size() > 2)
			number.erase(0, number.size() - 2);
		text.append(digits - min(digits, number.size()), '0') += number;
	});
	return text;
}

DateTime DateTime::AddSeconds(double seconds) const { return FromMicros(MicrosSince1970() + ToMicros(seconds)); }
double DateTime::operator-(const DateTime &other) const { return double(MicrosSince1970() - other.MicrosSince1970()) / MICROS_PER_SECOND; }
sys_days DateTime::Days() const { return sys_days(chrono::year(year) / month / day); }

int64_t DateTime::MicrosSince1970() const
{
	const int64_t days = Days().time_since_epoch().count();
	const int seconds = (hour * 60 + minute) * 60 + second;
	return days * MICROS_PER_DAY + seconds * MICROS_PER_SECOND + microsecond;
}

DateTime DateTime::FromMicros(int64_t micros)
{
	if(micros < MIN_MICROS || micros > MAX_MICROS)
		throw RangeError("a moment outside all calendars");
	// Rounding down keeps `rest` from being negative: -1 microsecond falls on the day before 1970
	// begins, with a rest of one day less a microsecond, so 23:59:59.999999.
	auto date = floor<days>(sys_time<microseconds>(microseconds(micros)));
	year_month_day ymd(date);
	const int64_t rest = micros - date.time_since_epoch().count() * MICROS_PER_DAY;
	auto seconds = int(rest / MICROS_PER_SECOND);

	return {
		.year = int(ymd.year()),
		.month = int(unsigned(ymd.month())),
		.day = int(unsigned(ymd.day())),
		.hour = int(seconds / HOUR_SECONDS),
		.minute = seconds / 60 % 60,
		.second = seconds % 60,
		.microsecond = int(rest % MICROS_PER_SECOND),
	};
}
}
