#include "Format.h"

using namespace std;

namespace Engine {
namespace {
	// A number as decimal digits, so that halves round as people read them: 2.675 to 2.68.
	class Decimal {
	public:
		// How many digits are written before the point and after it.
		struct Form {
			size_t minWhole = 1;
			size_t minFraction = 0;
			size_t maxFraction = 0;
			// With a comma between thousands.
			bool isGrouped = false;
		};

		explicit Decimal(const Variant &value)
		{
			if(value.Is<int32_t>() || value.Is<int64_t>()) {
				digits = value.ToText();
				point = int(digits.size());
			}
			else {
				char text[40];
				snprintf(text, sizeof text, "%.*e", value.Is<float>() ? 6 : 14, value.As<double>());
				digits = text;
				const size_t dot = digits.find('.');
				const size_t exponent = digits.find('e');
				point = int(dot) + stoi(digits.substr(exponent + 1));
				digits.resize(exponent);
				digits.erase(dot, 1);
			}

			isNegative = digits.starts_with('-');
			if(isNegative) {
				digits.erase(0, 1);
				--point;
			}
		}

		void MultiplyBy100() { point += 2; }

		Text Write(const Form &form) const
		{
			Text all = Text(size_t(1 + max(-point, 0)), '0') + digits;
			const size_t before = size_t(1 + max(point, 0));
			const size_t keep = before + form.maxFraction;
			if(keep < all.size())
				RoundTo(all, keep);
			all.append(keep - all.size(), '0');
			const bool isZero = all.find_first_not_of('0') == Text::npos;

			Text fraction = all.substr(before);
			while(fraction.size() > form.minFraction && fraction.back() == '0')
				fraction.pop_back();
			all.resize(before);
			all.erase(0, min(all.find_first_not_of('0'), all.size()));
			if(all.size() < form.minWhole)
				all.insert(0, form.minWhole - all.size(), '0');
			for(size_t i = all.size(); form.isGrouped && i > 3;)
				all.insert(i -= 3, ",");
			if(!fraction.empty())
				all += "." + fraction;
			return isNegative && !isZero ? "-" + all : all;
		}

	private:
		// A half goes up. The zero in front takes what the first digit carries.
		static void RoundTo(Text &all, size_t keep)
		{
			bool carries = all[keep] >= '5';
			all.resize(keep);
			for(size_t i = keep; carries;) {
				carries = all[--i] == '9';
				all[i] = carries ? '0' : char(all[i] + 1);
			}
		}

		Text digits;
		// The number of digits before the point.
		int point;
		bool isNegative;
	};

	[[noreturn]] void Refuse(const Text &pattern) { throw ParseError("\"" + pattern + "\" is no format for this value"); }

	// Standard patterns, such as "D2" and "N0".
	Text FormatStandard(const Variant &value, const Text &pattern)
	{
		size_t count = pattern.size() > 1 ? size_t(Texts::ToInt32(pattern.substr(1))) : 2;
		Decimal number(value);

		switch(pattern[0] & ~0x20) {
			case 'D':
				if(value.Is<float>() || value.Is<double>())
					Refuse(pattern);
				return number.Write({.minWhole = pattern.size() > 1 ? max<size_t>(count, 1) : 1});
			case 'F': return number.Write({.minFraction = count, .maxFraction = count});
			case 'N': return number.Write({.minFraction = count, .maxFraction = count, .isGrouped = true});
			case 'P': number.MultiplyBy100(); return number.Write({.minFraction = count, .maxFraction = count, .isGrouped = true}) + "%";
			case 'G': return value.ToText();
			default: Refuse(pattern);
		}
	}

	// Custom patterns such as "0.##": 0 always writes a digit, # only a significant one.
	Text FormatCustom(const Variant &value, const Text &pattern)
	{
		const size_t from = pattern.find_first_of("0#");
		const size_t to = pattern.find_last_of("0#") + 1;
		if(from == Text::npos)
			Refuse(pattern);

		Text places = pattern.substr(from, to - from);
		const size_t dot = min(places.find('.'), places.size());
		Text whole = places.substr(0, dot);
		Text fraction = places.substr(min(dot + 1, places.size()));

		Decimal number(value);
		if(pattern.find('%') != Text::npos)
			number.MultiplyBy100();
		const Decimal::Form form{
			.minWhole = size_t(ranges::count(whole, '0')),
			.minFraction = fraction.find_last_of('0') + 1,
			.maxFraction = fraction.size(),
			.isGrouped = whole.find(',') != Text::npos,
		};
		return pattern.substr(0, from) + number.Write(form) + pattern.substr(to);
	}

	// The text between braces: {index,width:format}, or {index|day|days} for singular and plural.
	struct Placeholder {
		int32_t index = 0;
		// Blanks fill it up, before the value or, when it is negative, behind it.
		int32_t width = 0;
		Text format;
		Text singular;
		Text plural;

		// Throws when the pattern is wrong, without naming it.
		explicit Placeholder(Text place)
		{
			if(size_t first = place.find('|'), second = place.find('|', first + 1); second != Text::npos) {
				singular = place.substr(first + 1, second - first - 1);
				plural = place.substr(second + 1);
				place.resize(first);
			}

			if(size_t colon = place.find(':'); colon != Text::npos) {
				format = place.substr(colon + 1);
				place.resize(colon);
			}

			if(size_t comma = place.find(','); comma != Text::npos) {
				constexpr int32_t MAX_WIDTH = 1000;
				const optional<int32_t> parsedWidth = Texts::ParseInt32(place.substr(comma + 1));
				if(!parsedWidth || *parsedWidth > MAX_WIDTH || *parsedWidth < -MAX_WIDTH)
					throw ParseError("a wrong width");
				width = *parsedWidth;
				place.resize(comma);
			}

			const optional<int32_t> parsedIndex = Texts::ParseInt32(place);
			if(!parsedIndex)
				throw ParseError("a place without a value");
			index = *parsedIndex;
		}

		Text Fill(const Variant &value) const
		{
			if(!plural.empty())
				return value.ToText() == "1" ? singular : plural;
			Text filled = Texts::Number(value, format);
			Text blanks(size_t(max(abs(width) - Texts::Length(filled), 0)), ' ');
			return width > 0 ? blanks + filled : filled + blanks;
		}
	};

	Text Fill(const Text &pattern, span<const Variant> values)
	{
		constexpr size_t MAX_LENGTH = 1 << 20;
		Text result;
		for(size_t i = 0; i < pattern.size(); ++i) {
			char c = pattern[i];
			if(c != '{' && c != '}') {
				result += c;
				continue;
			}
			if(i + 1 < pattern.size() && pattern[i + 1] == c) {
				result += c;
				++i;
				continue;
			}

			const size_t end = pattern.find('}', i);
			if(c == '}' || end == Text::npos)
				throw ParseError("a single brace");
			Placeholder place(pattern.substr(i + 1, end - i - 1));
			if(place.index < 0 || size_t(place.index) >= values.size())
				throw ParseError("a place without a value");

			result += place.Fill(values[place.index]);
			if(result.size() > MAX_LENGTH)
				throw ParseError("too long a text");
			i = end;
		}
		return result;
	}

	Text FillOrExplain(const Text &pattern, span<const Variant> values)
	{
		try {
			return Fill(pattern, values);
		}
		catch(ParseError &e) {
			e.message += " in \"" + pattern + "\"";
			throw;
		}
	}
}

Text Texts::Number(const Variant &value, const Text &pattern)
{
	const bool isNumber = value.Is<int32_t>() || value.Is<int64_t>() || value.Is<float>() || value.Is<double>();
	if(pattern.empty() || !isNumber || !isfinite(value.As<double>()))
		return value.ToText();

	const bool onlyDigitsFollow = pattern.find_first_not_of("0123456789", 1) == Text::npos;
	const bool isStandard = isalpha(uint8_t(pattern[0])) && pattern.size() <= 3 && onlyDigitsFollow;
	return isStandard ? FormatStandard(value, pattern) : FormatCustom(value, pattern);
}

Text Texts::Format(const Text &pattern, initializer_list<Variant> values)
{
	return FillOrExplain(pattern, {values.begin(), values.size()});
}

Text Texts::Format(const Text &pattern, const Args &values)
{
	vector<Variant> all;
	for(const Variant &value : values)
		all.push_back(value);
	return FillOrExplain(pattern, all);
}
}
