#pragma once

#include "client/core/Moment.h"
#include "engine/core/Texts.h"

namespace Rivu {
// Numbers and times as players read them.
class Readable {
public:
	// Amounts that must be short; Numbers::Format writes all digits. They differ in where they begin to shorten, in English:
	// - FormatNumber: from 1,000 on, as 1.5K and 12.34M
	// - FormatCount: from 10,000 on, as 12.34K
	// - AbbrWan: from 10,000 on, without a fraction, as 12K
	// - MoneyFormat: from `minLength` digits on, without a fraction. Only its Chinese hundred millions are rounded, to hundredths
	// - FormatMinNumber, which is Numbers::FormatShort: from ten digits on, as 1,234,567K
	// Chinese counts by ten thousands.

	// With "K" as the highest unit, 12 million are 12,000K.
	static Text FormatNumber(int64_t value, const Text &highestUnit = "");
	static Text FormatCount(int64_t value);
	static Text AbbrWan(int64_t n);
	static Text MoneyFormat(int64_t amount, int minLength);
	static Text FormatMinNumber(int64_t value);
	// 1,234,567, from its digits.
	static Text GetStringFormat(Text digits);

	// 27:01:01
	static Text FormatCountdown(int64_t seconds);
	// 1d 2h, 3m 4s: at most two units.
	static Text FormatCountdown2(int64_t seconds);
	// 2d 3h, and 01:01:01 within the last day.
	static Text RemainingTime(int64_t seconds);
	// How long wings are lent: 3d, or forever.
	static Text RentalTime(int64_t hours);
	// Beside an item's picture: 5.63M coins or diamonds, x3 of what comes in pieces, 3d of wings.
	static Text FormatItemCount(int itemId, int64_t count);
	// From 2026-01-31 10:00 to 2026-02-03 09:30: 1/31 10:00 - 2/3 09:30.
	static Text FormatDate(const Text &start, const Text &end);
	// 1/31 - 2/3.
	static Text Timestamp2Range(Moment start, Moment end);

	// Postage: 1,000
	static Text WithLabel(const Text &key, const Text &value);
	// Lv 40
	static Text Level(int64_t level);
	// VIP 3
	static Text Vip(int level) { return "VIP " + std::to_string(level); }

	// For scripts: other forms of the same, which no window of the game uses.
	//
	// 1,234,567.
	static Text GetGainNumberString(int64_t gain);
	// 1,234,567 as 1M, 1.234567M and 1234K.
	static Text FormatNumberToKM(int64_t number);
	static Text FormatNumberToFloatKMB(int64_t number);
	static Text FormatNumberToIntKMB(int64_t number);
	// 999, 1K, 1234K.
	static Text AbbrWanGreatThan10000(int64_t n);
	// The same as Timestamp2Range.
	static Text Timestamp2Date(Moment start, Moment end);
};
}
