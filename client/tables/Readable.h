#pragma once

#include "DateTime.h"
#include "Texts.h"

namespace Rivu {
// Numbers and times as players read them.
class Readable {
public:
	// 1,234,567
	static Text GetGainNumberString(int64_t gain);
	static Text GetStringFormat(Text digits);
	// 1.23M, or as the Chinese count; no higher unit than the fixed one.
	static Text FormatNumber(int64_t value, const Text &fixedUnitType = "");
	// The same, but whole below ten thousand: so few are counted.
	static Text Count(int64_t value);
	// Wings are lent by the hour: 3d, or forever.
	static Text LentFor(int64_t hours);
	// 1,234,567K, for more than nine digits
	static Text FormatMinNumber(int64_t value);
	// With more digits than that in thousands and millions, or as the Chinese count.
	static Text MoneyFormat(int64_t money, int minLength);
	// 1M, 1.234567M; the last one changes its unit a digit later.
	static Text FormatNumberToKM(int64_t number);
	static Text FormatNumberToFloatKMB(int64_t number);
	static Text FormatNumberToIntKMB(int64_t number);
	static Text AbbrWan(int64_t n);
	static Text AbbrWanGreatThan10000(int64_t n);
	// 01:01:01
	static Text FormatCountdown(int64_t seconds);
	// 1d 2h, 3m 4s: no more than two units.
	static Text FormatCountdown2(int64_t seconds);
	// Of two texts like 2026-01-31 10:00
	static Text FormatDate(const Text &start, const Text &end);
	static DateTime Timestamp2Date(int64_t seconds) { return DateTime::FromUnix(double(seconds)); }
	static Text Timestamp2Date(int64_t time1, int64_t time2);
	static Text Timestamp2Range(int64_t time1, int64_t time2);
	// Postage: 1,000
	static Text Titled(const Text &key, const Text &value);
	// Lv 40
	static Text Level(int64_t level);
	// Chinese letters take two places.
	static Text CheckUserNameLengthLimit(const Text &str, int length);
};
}
