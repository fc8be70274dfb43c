#include "Phrases.h"

#include "client/tables/Table.h"
#include "engine/core/Format.h"
#include "engine/core/Texts.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int MAX_PLACES = 10;

	// The words in place of {0}, {1} .. when the text is made from the pattern; none when it is not.
	optional<map<int, Text>> MatchPattern(string_view text, string_view pattern)
	{
		map<int, Text> filled;
		for(;;) {
			const size_t open = pattern.find('{');
			if(text.substr(0, open) != pattern.substr(0, open))
				return {};
			if(open == string_view::npos)
				return filled;
			const size_t close = pattern.find('}', open);
			const size_t next = pattern.find('{', close);
			string_view follows = pattern.substr(close + 1, next == string_view::npos ? next : next - close - 1);
			text.remove_prefix(open);

			// Two placeholders may touch; then the first one is an amount.
			const bool isLast = next == string_view::npos;
			size_t end;
			if(follows.empty())
				end = isLast ? text.size() : text.find_first_not_of("0123456789,");
			else
				end = isLast ? text.rfind(follows) : text.find(follows);
			if(end == string_view::npos || end == 0)
				return {};

			// {0|coupon|coupons} stands for one of these words.
			const Text place(pattern.substr(open + 1, close - open - 1)), piece(text.substr(0, end));
			if(size_t words = place.find('|'); words == Text::npos)
				filled[atoi(place.c_str())] = piece;
			else if((place.substr(words) + "|").find("|" + piece + "|") == Text::npos)
				return {};
			text.remove_prefix(end);
			pattern.remove_prefix(close + 1);
		}
	}
}

Phrases::Phrases(Text shownLanguage) : language(std::move(shownLanguage))
{
	auto read = [](const char *name, const Text &file) { return Config::RawTable(name, Files::ReadText(Paths::Root() + file)); };
	auto cell = [](const Config::RowReader &row, const char *column) { return Texts::Replace(Text(row.ReadCellAt(column)), "\\n", "\n"); };

	const char *column = "string_en";
	if(language == "TW")
		column = "string_zhtw";
	else if(language == "CN")
		column = "string_zhcn";
	if(language != "EN")
		phrases = {{language == "TW" ? "繁體中文" : "简体中文", "English"}};

	// The texts as walks know them; the game's texts may have changed since.
	map<Text, Text> textsInWalks;
	Config::RawTable kept = read("phrases", "walks/phrases.tsv");
	Config::RawTable texts = read("ct_language_key", "content/config/ct_language_key");
	for(const Config::RowReader &row : kept.Rows())
		textsInWalks[Text(row.ReadCellAt("key"))] = cell(row, "string_en");

	// Amounts with their things, which the game puts together itself.
	vector<Phrase> filled{{"{0} x{1}", "{0} x{1}"}, {"{0} {1}", "{0} {1}"}, {"{0}\n{1}", "{0}\n{1}"}};
	for(const Config::RowReader &row : texts.Rows()) {
		Text shown = cell(row, column);
		Text english = cell(row, "string_en");
		auto known = textsInWalks.find(Text(row.ReadCellAt("key")));
		if(const Text &meant = known == textsInWalks.end() ? english : known->second; shown != meant)
			phrases.push_back({shown, meant});
		else if(shown.find('{') != Text::npos)
			filled.push_back({shown, meant});
		if(known == textsInWalks.end() || known->second == english)
			continue;

		// The text can also be found by its new words, and within a sentence.
		if(shown != english)
			phrases.push_back({shown, english});
		phrases.push_back({Texts::Lower(shown), Texts::Lower(known->second)});
	}

	// The words that fill a text may have changed, too. The last of their meanings counts, so other phrases come after these patterns.
	if(!phrases.empty())
		phrases.insert(phrases.begin(), filled.begin(), filled.end());
}

const vector<Text> &Phrases::Meanings(const Text &shown)
{
	auto [it, isNew] = knownMeanings.try_emplace(shown, vector{shown});
	if(!isNew || shown.empty())
		return it->second;

	vector<Text> found{shown};
	for(const Phrase &phrase : phrases) {
		if(optional<map<int, Text>> filled = MatchPattern(shown, phrase.shown)) {
			Args values;
			for(int i = 0; i < MAX_PLACES; ++i) {
				const Text &value = (*filled)[i];
				values.Add(value == shown ? value : Meanings(value).back());
			}
			if(Text meant = Texts::Format(phrase.meant, values); meant != shown)
				found.push_back(meant);
		}
	}
	return knownMeanings[shown] = found;
}

// Words that begin a sentence in one language may stand within one in the other.
bool Phrases::Means(const Text &shown, const Text &words)
{
	return ranges::any_of(Meanings(shown),
		[&](const Text &meant) { return meant == words || (meant != shown && Texts::Lower(meant) == Texts::Lower(words)); });
}

bool Phrases::Mentions(const Text &shown, const Text &words)
{
	return ranges::any_of(Meanings(shown), [&](const Text &meant) {
		return meant.find(words) != Text::npos || (meant != shown && Texts::Lower(meant).find(Texts::Lower(words)) != Text::npos);
	});
}
}
