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
	EachFile(Paths::Root() + "content", {".tsv", ".atlas"}, [&](const fs::path &file) {
		CheckKeys(file);
		CheckCells(file);
	});
	EachFile(Paths::Root() + "content", {".atlas"}, [&](const fs::path &file) { CheckAtlas(file); });
	CheckMadeTemplates();
	CheckCells(Paths::Root() + "content/config/ct_store");
	CheckTextKeys();
	CheckQuotes();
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

void TableChecker::CheckKeys(const fs::path &file)
{
	// Rows of the list of made templates and of products may share their first cell.
	if(file.extension() != ".atlas" && file.filename() != "parts.tsv")
		return;
	set<Text> keys;
	const Text text = Files::ReadBytes(file);
	size_t position = 0;
	istringstream rows(text);
	for(Text row; getline(rows, row); position += row.size() + 1) {
		const Text key(Config::Split(row, '\t')[0]);
		if(!keys.insert(key).second)
			mistakes.Report(file, text, position, key + " stands there twice");
	}
}

void TableChecker::CheckCells(const fs::path &file)
{
	const Text text = Files::ReadBytes(file);
	vector<Column> columns;
	size_t position = 0;
	istringstream rows(text);
	for(Text row; getline(rows, row); position += row.size() + 1) {
		const vector<string_view> cells = Config::Split(row, '\t');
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

// The game reads cells as they stand.
void TableChecker::CheckQuotes()
{
	static const regex QUOTED("(?:^|[\\t\\n])\"((?:[^\"\\t\\n]|\"\")+)\"(?=[\\t\\r\\n]|$)");
	for(const auto &entry : fs::directory_iterator(Paths::Root() + "content/config")) {
		// Some tables are links to others.
		if(entry.is_symlink() || !entry.path().filename().string().starts_with("ct_"))
			continue;
		const Text text = Files::ReadBytes(entry.path());
		EachMatch(text, QUOTED, [&](const smatch &cell) {
			mistakes.Report(entry.path(), text, size_t(cell.position(1)),
				"a spreadsheet has put quotes round " + cell[1].str() + ", and players would read them");
		});
	}
}
}
