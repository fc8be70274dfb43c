#include "JsonMistake.h"

using namespace std;

namespace Engine {
namespace {
	// The place of the bracket that nothing closes. Where a closing one stands further left than the line that it ends, it belongs to
	// another one. Without such a line, that is the first bracket of all.
	size_t FindOpenBracket(string_view text)
	{
		struct Bracket {
			size_t place, indent;
		};
		vector<Bracket> open;
		size_t lineBegin = 0, indent = 0;
		bool isQuoted = false;
		for(size_t i = 0; i < text.size(); ++i) {
			const char c = text[i];
			if(c == '\n') {
				lineBegin = i + 1;
				indent = min(text.find_first_not_of(" \t", lineBegin), text.size()) - lineBegin;
			}
			else if(c == '\\')
				++i;
			else if(c == '"')
				isQuoted = !isQuoted;
			else if(!isQuoted && (c == '{' || c == '['))
				open.push_back({i, indent});
			else if(!isQuoted && (c == '}' || c == ']') && !open.empty()) {
				const bool isPair = text[open.back().place] == (c == '}' ? '{' : '[');
				if(!isPair || (i == lineBegin + indent && indent < open.back().indent))
					return open.back().place;
				open.pop_back();
			}
		}
		return open.empty() ? Text::npos : open.front().place;
	}
}

Text DescribeJsonMistake(string_view text, size_t stopped, const Text &otherwise)
{
	constexpr string_view BLANKS = " \t\r\n";
	const size_t next = text.find_first_not_of(BLANKS, stopped);
	const size_t last = text.find_last_not_of(BLANKS, stopped ? stopped - 1 : 0);
	auto at = [&](size_t place, const Text &what) {
		return "line " + to_string(1 + ranges::count(text.substr(0, place), '\n')) + ": " + what;
	};

	if(next != Text::npos && last != Text::npos && last < next) {
		const char before = text[last], after = text[next];
		if(after == '\'')
			return at(next, "names and texts stand in \"double\" quotes");

		// "price": 10,000
		if(isdigit(uint8_t(after)) && (before == ',' || (isdigit(uint8_t(before)) && next == last + 1)))
			return at(last, "a number is written without commas: 10000, 0.5");

		const bool isValueOver = isalnum(uint8_t(before)) || before == '"' || before == '}' || before == ']';
		if(isValueOver && isalpha(uint8_t(after)))
			return at(next, "a quote is missing");
		const bool beginsValue = isdigit(uint8_t(after)) || after == '"' || after == '{' || after == '[';
		if(isValueOver && beginsValue) {
			return at(last,
				text.substr(last, next - last).find('\n') == Text::npos ? "a comma is missing" : "a comma is missing at the end");
		}
		if(before == ',' && (after == '}' || after == ']'))
			return at(last, "there is a comma too many");
	}
	const bool isOver = next == Text::npos || text[next] == '}' || text[next] == ']';
	if(const size_t open = isOver ? FindOpenBracket(text) : Text::npos; open != Text::npos)
		return at(open, Text("this ") + text[open] + " is not closed");
	return at(stopped, otherwise);
}
}
