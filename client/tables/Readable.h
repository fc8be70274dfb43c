#pragma once

#include "DateTime.h"
#include "Texts.h"

namespace Rivu {
// Numbers and times as players read them.
class Readable {
public:
	// 1,234,567. Only for scripts: the game itself calls Numbers::Format.
	static Text GetGainNumberString(int64_t gain);
	static Text GetStringFormat(Text digits);
	// 1.23M, or in Chinese units; no unit above the fixed one.
	static Text FormatNumber(int64_t value, const Text &fixedUnitType = "");
	// As FormatNumber, but with all digits below ten thousand.
	static Text FormatCount(int64_t value);
	// How long wings are lent: 3d, or forever.
	static Text RentalTime(int64_t hours);
	// 1,234,567K, for more than nine digits
	static Text FormatMinNumber(int64_t value);
	// Numbers of `minLength` digits or more are shortened to thousands and millions, or to Chinese units.
	static Text MoneyFormat(int64_t money, int minLength);
	// 1M, 1.234567M; FormatNumberToIntKMB changes the unit one digit later.
	static Text FormatNumberToKM(int64_t number);
	static Text FormatNumberToFloatKMB(int64_t number);
	static Text FormatNumberToIntKMB(int64_t number);
	static Text AbbrWan(int64_t n);
	static Text AbbrWanGreatThan10000(int64_t n);
	// 01:01:01
	static Text FormatCountdown(int64_t seconds);
	// 1d 2h, 3m 4s: at most two units.
	static Text FormatCountdown2(int64_t seconds);
	// 2d 3h, and 01:01:01 within the last day.
	static Text RemainingTime(int64_t seconds);
	// The period between two texts like 2026-01-31 10:00
	static Text FormatDate(const Text &start, const Text &end);
	static DateTime Timestamp2Date(int64_t seconds) { return DateTime::Local(double(seconds)); }
	static Text Timestamp2Date(int64_t time1, int64_t time2);
	static Text Timestamp2Range(int64_t time1, int64_t time2);
	// Postage: 1,000
	static Text WithLabel(const Text &key, const Text &value);
	// Lv 40
	static Text Level(int64_t level);
	// VIP 3
	static Text Vip(int level) { return "VIP " + std::to_string(level); }

	// The longest name that a player can choose, and that lists show whole.
	static constexpr int MAX_NAME_WIDTH = 14;
	// A name's width in letters. Chinese and Japanese characters are as wide as two.
	static int NameWidth(const Text &name);
	// As much of the name's beginning as fits into that width.
	static Text CutName(const Text &name, int maxWidth);
};
}
