#include "WordSearch.h"

#include "engine/render/FontFace.h"

using namespace std;

namespace Rivu {
Text ToUtf8(char32_t letter)
{
	Text text;
	if(letter >= 0x10000)
		text += char(0xF0 | letter >> 18);
	if(letter >= 0x800)
		text += char(letter >= 0x10000 ? 0x80 | (letter >> 12 & 0x3F) : 0xE0 | letter >> 12);
	text += char(letter >= 0x800 ? 0x80 | (letter >> 6 & 0x3F) : 0xC0 | letter >> 6);
	return text + char(0x80 | (letter & 0x3F));
}

void AddWords(const Text &text, set<Text> &words)
{
	static const regex WORD(R"(\w+)");
	words.insert(sregex_token_iterator(text.begin(), text.end(), WORD), sregex_token_iterator());
}

bool IsNearly(string_view a, string_view b)
{
	constexpr size_t MIN_WORD_LENGTH = 4;
	if(min(a.size(), b.size()) < MIN_WORD_LENGTH)
		return false;

	const size_t sameStart = size_t(ranges::mismatch(a, b).in1 - a.begin());
	a.remove_prefix(sameStart);
	b.remove_prefix(sameStart);
	while(!a.empty() && !b.empty() && a.back() == b.back()) {
		a.remove_suffix(1);
		b.remove_suffix(1);
	}

	const bool isSwapped = a.size() == 2 && b.size() == 2 && a[0] == b[1] && a[1] == b[0] && !isdigit(a[0]);
	return isSwapped || (max(a.size(), b.size()) == 1 && !isdigit(a.empty() ? b[0] : a[0]));
}

Text FindMissingPlace(const Text &text)
{
	static const regex PLACE(R"(\{(\d+))");
	set<int> numbers;
	EachMatch(text, PLACE, [&](const smatch &place) { numbers.insert(stoi(place[1])); });
	int next = 0;
	for(int number : numbers) {
		if(number != next++)
			return "{" + to_string(next - 1) + "}";
	}
	return "";
}

Text FindUndrawnLetter(const Text &text)
{
	static set<char32_t> drawn;
	for(char32_t letter : Texts::Characters(text)) {
		if(letter <= '~' || drawn.contains(letter))
			continue;
		if(!FontFace::HasGlyphsFor(ToUtf8(letter)))
			return ToUtf8(letter);
		drawn.insert(letter);
	}
	return "";
}
}
