#include "TableChecker.h"

#include "ProjectFiles.h"
#include "WordSearch.h"
#include "client/tables/Table.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"

using namespace std;
namespace fs = std::filesystem;

namespace Rivu {
namespace {
	// Finds mistakes in a row of the language table: a key, the Chinese text, other languages, the English text.
	void CheckTexts(const Text &row, bool hasBothLanguages, const function<void(const Text &what)> &report)
	{
		// Chinese signs take three bytes, of which the first is one of these.
		static const regex CHINESE("[\xe4-\xe9][\x80-\xbf][\x80-\xbf]"), ENGLISH("[a-z]{4} [a-z]{3}");
		const size_t chinese = row.find('\t') + 1;
		const size_t english = row.rfind('\t') + 1;
		if(!hasBothLanguages && regex_search(row.substr(english), CHINESE))
			report("the English text, in the last column, is Chinese");
		const Text first = row.substr(chinese, row.find('\t', chinese) - chinese);
		if(regex_search(first, ENGLISH) && !regex_search(first, CHINESE))
			report("the Chinese text is English");

		if(const Text undrawn = FindUndrawnLetter(row); !undrawn.empty())
			report("no typeface has the letter " + undrawn + ": players would not see it");
		if(row.ends_with('\t') || row.find("\t\t") != Text::npos)
			report("it has no text in one of the languages");
		const Text key = row.substr(0, row.find('\t'));
		if(key != Texts::Trim(key))
			report("the key \"" + key + "\" begins or ends with a blank");
	}

	// The game fills in "{0}" and the like, which have to be the same in all languages.
	void CheckPlaceholders(const Text &row, const function<void(const Text &what)> &report)
	{
		static const regex PLACEHOLDER(R"(\{\d\})");
		istringstream cells(row);
		Text cell;
		getline(cells, cell, '\t');
		set<set<Text>> placeholders;
		while(getline(cells, cell, '\t'))
			placeholders.emplace(sregex_token_iterator(cell.begin(), cell.end(), PLACEHOLDER), sregex_token_iterator());

		if(ranges::count(row, '{') != ranges::count(row, '}'))
			report("a { has no }");
		if(placeholders.size() > 1)
			report("what the game fills in is not the same in all languages");

		static const regex PLURAL(R"(\{\d\|[^{}]*\})"), WHOLE_PLURAL(R"(\{\d\|[^|]+\|[^|]+\})"), WRONG_BREAK("[^\\s<]/n(?![a-z])");
		EachMatch(row, PLURAL, [&](const smatch &plural) {
			if(const Text form = plural.str(); !regex_match(form, WHOLE_PLURAL))
				report(form + " needs two forms, for one and for several: {0|day|days}");
		});
		if(regex_search(row, WRONG_BREAK))
			report("players would read /n: a new line is \\n");
	}

	struct Column {
		struct Cell {
			Text text;
			// Where its row begins in the file.
			size_t position;
		};

		void Add(string_view cell, size_t position)
		{
			if(!cell.empty() && cell.find_first_not_of("0123456789.-") == Text::npos)
				++numbers;
			else
				words.push_back({Text(cell), position});
		}

		// Whether its only word stands among numbers.
		bool HasOddWord() const
		{
			constexpr size_t ENOUGH = 5;
			return words.size() == 1 && numbers >= ENOUGH && !words[0].text.empty();
		}

		string_view title;
		// The cells that are no numbers.
		vector<Cell> words{};
		// How many cells are numbers.
		size_t numbers = 0;
	};
}

void TableChecker::Check()
{
	EachFile(Paths::Root() + "content", {".tsv", ".atlas"}, [&](const fs::path &file) { CheckCells(file); });
	EachFile(Paths::Root() + "content", {".atlas"}, [&](const fs::path &file) { CheckAtlas(file); });
	CheckMadeTemplates();
	CheckCells(Paths::Root() + "content/config/ct_store");
	CheckTextKeys();
	CheckLanguageTable();
}

void TableChecker::CheckMadeTemplates()
{
	const Text list = "content/made/templates.tsv";
	EachRow(Paths::Root() + list, [&](const Text &bundle, const Text &name) {
		mistakes.Expect(name == "name" || Texts::Contains(name, " ") || names.IsTemplate(bundle, name), list, RowOf(bundle) + name + "\t",
			"there is no content/" + bundle + "/" + name + ".yaml: players would see a plain placeholder");
	});
}

void TableChecker::CheckAtlas(const fs::path &file)
{
	const Text atlas = file.string().substr(Paths::Root().size());
	EachRow(file, [&](const Text &sprite, const Text &shown) {
		mistakes.Expect(Sprites::Has(shown), atlas, sprite, "there is no picture " + shown);
	});
}

void TableChecker::CheckCells(const fs::path &file)
{
	// Rows of the list of made templates and of products may share their first cell.
	const bool hasNames = file.extension() == ".atlas" || file.filename() == "parts.tsv";
	set<Text> firstCells;
	const Text text = Files::ReadBytes(file);
	vector<Column> columns;
	size_t position = 0;
	istringstream rows(text);
	for(Text row; getline(rows, row); position += row.size() + 1) {
		const vector<string_view> cells = Config::Split(row, '\t');
		if(hasNames && !firstCells.emplace(cells[0]).second)
			mistakes.Report(file, text, position, Text(cells[0]) + " stands there twice");
		if(columns.empty()) {
			for(string_view title : Config::Split(string_view(text).substr(0, row.size()), '\t'))
				columns.push_back({title});
		}
		else if(row.starts_with('#'))
			continue;
		else if(cells.size() < columns.size() && row.find("  ") != Text::npos)
			mistakes.Report(file, text, position, "tabs separate the cells, and here are blanks");
		else if(cells.size() != columns.size() && file.has_extension()) {
			mistakes.Report(file, text, position,
				to_string(cells.size()) + " cells in place of " + to_string(columns.size()) + ", from " + Text(columns.front().title) +
					" to " + Text(columns.back().title));
		}
		else {
			for(size_t i = 0; i < min(cells.size(), columns.size()); ++i)
				columns[i].Add(cells[i], position);
		}
	}

	for(const Column &column : columns) {
		if(column.HasOddWord()) {
			const auto &[word, place] = column.words[0];
			mistakes.Report(file, text, place, Text(column.title) + " is a number in all other rows, and here it is " + word);
		}
	}
}

void TableChecker::CheckTextKeys()
{
	static const regex KEY(R"(\bstring_\w+)");
	for(const auto &entry : fs::directory_iterator(Paths::Root() + "content/config")) {
		const Text name = entry.path().filename();
		if(!name.starts_with('c') || name.starts_with("ct_language_key"))
			continue;
		const Text text = Files::ReadBytes(entry.path());
		EachMatch(text, KEY, [&](const smatch &key) {
			if(!names.HasTextKey(key.str()))
				mistakes.Report(entry.path(), text, size_t(key.position()), "there is no text " + key.str());
		});
	}
}

void TableChecker::CheckLanguageTable()
{
	const fs::path file = Paths::Root() + "content/config/ct_language_key";
	const Text text = Files::ReadBytes(file);
	size_t position = 0;
	istringstream rows(text);
	for(Text row; getline(rows, row); position += row.size() + 1) {
		auto report = [&](const Text &what) { mistakes.Report(file, text, position, what); };
		// The first row has the names of the languages. Each language calls the other one by its own name.
		const bool hasBothLanguages = !position || row.starts_with("string_login_language\t");
		CheckTexts(row, hasBothLanguages, report);
		CheckPlaceholders(row, report);
	}
}
}
