/*
 * Turns amounts, item counts, spans of time and dates into the text that players see. For amounts,
 * the language usually decides: English has K, M and B, chosen by UnitFor, and other languages
 * count in WAN and YI with wording from Config::Str. Shorten drops the fraction, while CountUnits
 * keeps up to two digits of it. The formatters differ mostly in which of these they use and from
 * what size on they shorten.
 */
#include "Readable.h"

#include "Config.h"
#include "client/core/GameRules.h"
#include "client/core/ItemId.h"
#include "client/core/Language.h"
#include "client/core/Numbers.h"
#include "engine/core/DateTime.h"
#include "engine/core/Format.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int64_t K = 1000;
	constexpr int64_t M = 1'000'000;
	constexpr int64_t B = 1'000'000'000;
	// The Chinese units.
	constexpr int64_t WAN = 10'000;
	constexpr int64_t YI = 100'000'000;

	struct AmountUnit {
		const char *name;
		int64_t size;
	};
	// Must rise in size: UnitFor stops at the first unit that is too great for the value.
	constexpr AmountUnit AMOUNT_UNITS[] = {{"K", K}, {"M", M}, {"B", B}};

	// The greatest unit of which the value has `minCount`, but none above `highest`. Null when it has too few of all.
	const AmountUnit *UnitFor(int64_t value, int64_t minCount, const Text &highest = "")
	{
		const AmountUnit *found = nullptr;
		for(const AmountUnit &unit : AMOUNT_UNITS) {
			// With a minCount of 10, 9'999 gets no unit and 10'000 gets K. 5'000'000 also stays at
			// K, since it has only 5 M.
			if(value < minCount * unit.size)
				break;
			found = &unit;
			// An empty `highest` equals no unit's name and so sets no limit.
			if(unit.name == highest)
				break;
		}
		return found;
	}

	// Without a fraction: 12'345 is "12K".
	Text Shorten(int64_t value, int64_t minCount, const Text &highest = "")
	{
		const AmountUnit *unit = UnitFor(value, minCount, highest);
		return unit ? to_string(value / unit->size) + unit->name : to_string(value);
	}

	int CountDigits(int64_t value) { return int(to_string(value).size()); }
	Text FormatWan(const Text &count) { return Texts::Format(Config::Str("string_Xwan"), {count}); }

	// 12'345 is "12.34" thousands, and 120'500 "120". Always rounds down: players must not see more than they have.
	Text CountUnits(int64_t value, int64_t unit)
	{
		const int64_t whole = value / unit;
		// For 12'345 in thousands: 345 * 100 / 1000 is 34. Taking the remainder first keeps the
		// product small, where value * 100 could overflow.
		const int64_t hundredths = value % unit * 100 / unit;
		Text digits = Numbers::Format(whole);
		if(whole >= 100 || !hundredths)
			return digits;

		// Tenths are always written, even as 0, so 12'050 gives "12.05"; a last 0 is left out, so
		// 12'500 gives "12.5".
		digits += "." + to_string(hundredths / 10);
		if(hundredths % 10)
			digits += to_string(hundredths % 10);
		return digits;
	}

	// 12'345 becomes "1.23万", and 120'000'000 "1.2亿".
	Text FormatInChineseUnits(int64_t value)
	{
		if(value < YI)
			return FormatWan(CountUnits(value, WAN));
		return Texts::Format(Config::Str("string_Xyi"), {CountUnits(value, YI)});
	}
}

Text Readable::FormatNumber(int64_t value, const Text &highestUnit)
{
	if(value < K)
		return to_string(value);
	// A caller who names a highest unit gets K, M and B in every language.
	if(!Language::IsEnglish() && highestUnit.empty())
		return value < WAN ? Numbers::Format(value) : FormatInChineseUnits(value);

	// Not null, because the value is at least K here and one of a unit is enough.
	const AmountUnit *unit = UnitFor(value, 1, highestUnit);
	return CountUnits(value, unit->size) + unit->name;
}

// Keeps numbers below 10'000 in full in English too, where FormatNumber would make "1.23K" of
// 1'234.
Text Readable::FormatCount(int64_t value) { return value < WAN ? Numbers::Format(value) : FormatNumber(value); }
Text Readable::FormatMinNumber(int64_t value) { return Numbers::FormatShort(value); }

Text Readable::MoneyFormat(int64_t amount, int minLength)
{
	const int digits = CountDigits(amount);
	// Shortening begins at `minLength` digits. In English with 6, 12'345 stays in full, 123'456
	// becomes "123K" and 123'456'789 "123M". It should be at least 4 in English and 5 elsewhere,
	// or an amount smaller than the unit would show as 0 of it.
	if(digits < minLength)
		return Numbers::Format(amount);
	if(Language::IsEnglish())
		return digits < minLength + 3 ? Numbers::Format(amount / K) + "K" : Numbers::Format(amount / M) + "M";
	if(digits < minLength + 4)
		return FormatWan(Numbers::Format(amount / WAN));

	char count[32];
	// Rounds to the nearest hundredth, unlike CountUnits, which cuts.
	snprintf(count, sizeof count, "%.2f", double(amount) / YI);
	Text yi = count;
	// "1.50" becomes "1.5", and "2.00" first "2." and then "2". The point stops the search, so
	// "10.00" keeps the zero of its 10.
	yi.erase(yi.find_last_not_of('0') + 1);
	if(yi.ends_with('.'))
		yi.pop_back();
	return Texts::Format(Config::Str("string_Xyi"), {yi});
}

Text Readable::AbbrWan(int64_t n)
{
	if(Language::IsEnglish())
		return FormatNumberToIntKMB(n);
	return n < WAN ? to_string(n) : FormatWan(Numbers::Format(n / WAN));
}

Text Readable::FormatCountdown(int64_t seconds)
{
	seconds = max<int64_t>(seconds, 0);
	// Hours don't wrap at a day: 90'061 seconds give "25:01:01".
	return Texts::Format("{0:D2}:{1:D2}:{2:D2}", {seconds / DateTime::HOUR_SECONDS, seconds / 60 % 60, seconds % 60});
}

Text Readable::FormatCountdown2(int64_t seconds)
{
	struct Unit {
		int64_t seconds;
		const char *key;
	};
	constexpr Unit UNITS[] = {
		{DateTime::DAY_SECONDS, "string_Xtian2"},
		{DateTime::HOUR_SECONDS, "string_Xxiaoshi2"},
		{60, "string_Xfenzhong2"},
		{1, "string_Xmiao2"},
	};

	seconds = max<int64_t>(seconds, 0);
	Text text;
	// Shows the greatest unit that fits and, if it isn't zero, the one right below. 90'061 seconds
	// give 1 day and 1 hour; 86'460 give just 1 day, because the minute is two units down.
	for(const Unit &unit : UNITS) {
		const bool isFirst = text.empty();
		// Seconds are not skipped, so that 0 still gives a text.
		if(isFirst && seconds < unit.seconds && unit.seconds > 1)
			continue;

		if(isFirst || seconds >= unit.seconds) {
			const bool needsBlank = !isFirst && Language::IsEnglish();
			text += (needsBlank ? " " : "") + Texts::Format(Config::Str(unit.key), {seconds / unit.seconds});
		}
		seconds %= unit.seconds;
		// This was the second unit, whether shown or not.
		if(!isFirst)
			break;
	}
	return text;
}

Text Readable::RemainingTime(int64_t seconds)
{
	return seconds < DateTime::DAY_SECONDS ? FormatCountdown(seconds) : FormatCountdown2(seconds);
}

Text Readable::RentalTime(int64_t hours)
{
	// Cuts to whole days: 47 hours show as 1 day.
	return hours >= GameRules::PERMANENT_HOURS ? Config::Str("永久") : Texts::Format(Config::Str("string_Xtian2"), {hours / 24});
}

Text Readable::FormatItemCount(int itemId, int64_t count)
{
	// The count of a wing is the hours of its rental, so it is shown as a time.
	if(ItemId::IsWing(itemId))
		return RentalTime(count);
	return (itemId == CurrencyId::COINS || itemId == CurrencyId::DIAMONDS ? "" : "x") + FormatNumber(count);
}

Text Readable::FormatDate(const Text &start, const Text &end)
{
	constexpr const char *FORMAT = "yyyy-MM-dd HH:mm";
	constexpr size_t MOMENT_LENGTH = 16;
	// The format has 16 characters; cutting the text to them drops any seconds that follow.
	const DateTime from = DateTime::Parse(start.substr(0, MOMENT_LENGTH), FORMAT);
	const DateTime to = DateTime::Parse(end.substr(0, MOMENT_LENGTH), FORMAT);
	return Texts::Format(Config::Str("string_XyueXriXshi"),
		{from.month, from.day, from.Format("HH:mm"), to.month, to.day, to.Format("HH:mm")});
}

Text Readable::Timestamp2Range(Moment start, Moment end)
{
	const DateTime from = DateTime::Local(double(start));
	const DateTime to = DateTime::Local(double(end));
	return Texts::Format(Config::Str("string_XyueXri"), {from.month, from.day, to.month, to.day});
}

Text Readable::WithLabel(const Text &key, const Text &value) { return Config::Str(key) + (Language::IsEnglish() ? ": " : "：") + value; }
Text Readable::Level(int64_t level) { return Texts::Format(Config::Str("string_level"), {level}); }

Text Readable::GetGainNumberString(int64_t gain) { return Numbers::Format(gain); }

Text Readable::GetStringFormat(Text digits)
{
	// Works from the end, so that a new comma doesn't move the places still to come: "1234567"
	// becomes "1234,567", then "1,234,567". Expects digits only, since a sign would count as one.
	for(size_t comma = digits.size(); comma > 3;) {
		comma -= 3;
		digits.insert(comma, ",");
	}
	return digits;
}

// Uses a unit from one piece on, so 1'999 is "1K".
Text Readable::FormatNumberToKM(int64_t number) { return Shorten(number, 1); }
// Needs ten pieces of a unit: 9'999 stays in full, and 10'000 is "10K".
Text Readable::FormatNumberToIntKMB(int64_t number) { return Shorten(number, 10); }

Text Readable::FormatNumberToFloatKMB(int64_t number)
{
	const AmountUnit *unit = UnitFor(number, 1);
	// A float holds about seven digits, so greater numbers can be rounded before the division.
	return unit ? Variant(float(number) / float(unit->size)).ToText() + unit->name : to_string(number);
}

Text Readable::AbbrWanGreatThan10000(int64_t n)
{
	// K is the highest unit here: 5'000'000 is "5000K".
	if(Language::IsEnglish())
		return Shorten(n, 1, "K");
	// Shortens from 100'000 on: 99'999 stays in full, and 123'456 shows 12 units of WAN.
	return n < 10 * WAN ? to_string(n) : FormatWan(Numbers::Format(n / WAN));
}

Text Readable::Timestamp2Date(Moment start, Moment end) { return Timestamp2Range(start, end); }
}
