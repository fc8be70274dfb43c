#include "LanguageChecker.h"

#include "WordSearch.h"
#include "client/tables/RawTable.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;

namespace Rivu {
namespace {
	const Text TABLE = "content/config/ct_language_key";
	// Traditional Chinese has these letters, too: a mile is 海里, and here is 這裡.
	constexpr u32string_view IN_BOTH =
		U"里后干面只台松谷斗几系余云了准制表范征丑折卷布志游回周占采出借才伙家困御致升注舍胡沈咸郁愿症凶克划姜局杯杰"
		U"梁岳秘私激罄并于么筑蒙虫辟雕霉合向吊弦念扎托抵挽暗煮燕碗";

	bool HasChinese(const Text &text)
	{
		// Chinese signs take three bytes, of which the first is one of these.
		static const regex CHINESE("[\xe4-\xe9][\x80-\xbf][\x80-\xbf]");
		return regex_search(text, CHINESE);
	}

	// Names in capital letters are the same in all languages.
	bool HasEnglish(const Text &text)
	{
		static const regex WORD("[a-z]{3}"), NO_WORD(R"(\{[^}]*\}|<[^>]*>|\\n|https?:\S+)");
		return regex_search(regex_replace(text, NO_WORD, ""), WORD);
	}

	// "1,000" is the number 1000.
	multiset<Text> NumbersIn(const Text &text)
	{
		static const regex NUMBER("\\d[\\d,]*");
		multiset<Text> numbers;
		EachMatch(text, NUMBER, [&](const smatch &number) { numbers.insert(Texts::Replace(number.str(), ",", "")); });
		return numbers;
	}
}

void LanguageChecker::Check()
{
	ReadRows();
	ReadLetters();
	for(const Row &row : rows) {
		CheckForm(row);
		CheckPlaceholders(row);
		// Each language calls the other one by its own name.
		if(row.key != "key" && row.key != "string_login_language") {
			CheckLanguages(row);
			CheckNumbers(row);
		}
	}
}

void LanguageChecker::ReadRows()
{
	static const regex AFTER_SLASH("/\\w+");
	istringstream lines(Files::ReadBytes(Paths::Root() + TABLE));
	for(Text line; getline(lines, line);) {
		vector<Text> cells;
		for(string_view cell : Config::Split(line, '\t'))
			cells.emplace_back(cell);
		cells.resize(max<size_t>(cells.size(), 4));
		rows.push_back({line, cells[0], cells[1], cells[2], cells[3]});
		AddWords(regex_replace(Texts::Lower(cells[3]), AFTER_SLASH, ""), words);
	}
}

void LanguageChecker::ReadLetters()
{
	constexpr int ENOUGH = 3;
	map<char32_t, map<char32_t, int>> counts;
	for(const Row &row : rows) {
		const auto simplified = Texts::Characters(row.simplified), traditional = Texts::Characters(row.traditional);
		for(size_t i = 0; simplified.size() == traditional.size() && i < simplified.size(); ++i)
			++counts[simplified[i]][traditional[i]];
	}
	for(const auto &[letter, forms] : counts) {
		const auto usual = ranges::max_element(forms, {}, [](const auto &form) { return form.second; });
		const auto same = forms.find(letter);
		if(usual->first != letter && IN_BOTH.find(letter) == u32string_view::npos && usual->second >= ENOUGH &&
			(same == forms.end() || same->second == 1))
			traditionalLetters[letter] = usual->first;
	}
}

void LanguageChecker::CheckForm(const Row &row)
{
	if(const Text undrawn = FindUndrawnLetter(row.line); !undrawn.empty())
		Report(row, "no typeface has the letter " + undrawn + ": players would not see it");
	if(row.line.ends_with('\t') || row.line.find("\t\t") != Text::npos)
		Report(row, "it has no text in one of the languages");
	if(row.key != Texts::Trim(row.key))
		Report(row, "the key \"" + row.key + "\" begins or ends with a blank");
}

// The game fills in "{0}" and the like, which have to be the same in all languages.
void LanguageChecker::CheckPlaceholders(const Row &row)
{
	static const regex PLACEHOLDER(R"(\{\d\})"), PLURAL(R"(\{\d\|[^{}]*\})"), WHOLE_PLURAL(R"(\{\d\|[^|]+\|[^|]+\})");
	static const regex WRONG_BREAK("[^\\s<]/n(?![a-z])"), WORD_AFTER_BREAK("[a-z]/n([a-z]{3,})");
	set<set<Text>> placeholders;
	Text missing;
	for(const Text &text : {row.simplified, row.traditional, row.english}) {
		if(missing.empty() && !(missing = FindMissingPlace(text)).empty())
			Report(row, "the first value is {0}, the second {1}, and here is no " + missing + ": \"" + text + "\"");
		placeholders.emplace(sregex_token_iterator(text.begin(), text.end(), PLACEHOLDER), sregex_token_iterator());
	}

	if(ranges::count(row.line, '{') != ranges::count(row.line, '}'))
		Report(row, "a { has no }");
	if(placeholders.size() > 1 && missing.empty())
		Report(row, "what the game fills in is not the same in all languages");
	EachMatch(row.line, PLURAL, [&](const smatch &plural) {
		if(const Text form = plural.str(); !regex_match(form, WHOLE_PLURAL))
			Report(row, form + " needs two forms, for one and for several: {0|day|days}");
	});
	if(regex_search(row.line, WRONG_BREAK))
		Report(row, "players would read /n: a new line is \\n");
	// "frames/nwait", and not "and/nor"
	EachMatch(row.english, WORD_AFTER_BREAK, [&](const smatch &word) {
		if(words.contains(word[1]) && !words.contains("n" + word.str(1)))
			Report(row, "players would read /n" + word.str(1) + ": a new line is \\n");
	});
}

void LanguageChecker::CheckLanguages(const Row &row)
{
	if(HasChinese(row.english))
		Report(row, "the English text, in the last column, is Chinese");
	if(HasEnglish(row.simplified) && !HasChinese(row.simplified))
		Report(row, "the Chinese text is English");
	if(HasEnglish(row.traditional) && !HasChinese(row.traditional))
		Report(row, "the traditional Chinese text, in the third column, is English");
	for(char32_t letter : Texts::Characters(row.traditional)) {
		if(const auto form = traditionalLetters.find(letter); form != traditionalLetters.end()) {
			return Report(row,
				"the third column is in traditional Chinese, which writes " + ToUtf8(form->second) + " for " + ToUtf8(letter));
		}
	}
}

// A number that was changed in one language only.
void LanguageChecker::CheckNumbers(const Row &row)
{
	const multiset<Text> simplified = NumbersIn(row.simplified), english = NumbersIn(row.english);
	if(simplified != NumbersIn(row.traditional))
		Report(row, "the two Chinese texts have different numbers");
	// 10万 is 100,000, and English may have a word for a number.
	const bool hasGreatUnit = Texts::Contains(row.simplified, "万") || Texts::Contains(row.simplified, "亿");
	if(simplified.size() == 1 && english.size() == 1 && simplified != english && !hasGreatUnit)
		Report(row, "it says " + *english.begin() + " in English, and " + *simplified.begin() + " in Chinese");
}

void LanguageChecker::Report(const Row &row, const Text &what)
{
	const auto line = 1 + (&row - rows.data());
	mistakes.Add({TABLE, line, what});
}
}
