/*
 * Builds a random name from a table of words in the player's language. The table is split into
 * rows and tab-separated cells, a word is drawn from each of three columns, and the draw is
 * repeated while the name is too wide. Without a table the name is empty.
 */
#include "PickRandomName.h"

#include "client/assets/Asset.h"
#include "client/core/Language.h"
#include "client/core/PlayerName.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// The words for names in the player's language, else the English ones.
	optional<Text> LoadNameWords()
	{
		optional<Text> words;
		if(Language::IsTraditional())
			words = Asset::LoadText("ct_user_name_tw", "config");
		else if(Language::IsSimplified())
			words = Asset::LoadText("ct_user_name_cn", "config");
		// Also reached when the table for a Chinese language fails to load.
		return words ? words : Asset::LoadText("ct_user_name", "config");
	}

	vector<vector<Text>> ReadRows(const Text &table)
	{
		vector<vector<Text>> rows;
		istringstream lines(table);
		for(Text line; getline(lines, line);) {
			istringstream cells(line);
			vector<Text> &row = rows.emplace_back();
			for(Text cell; getline(cells, cell, '\t');)
				row.push_back(Texts::Trim(cell));
		}
		return rows;
	}

	// Joins a word from each of three columns; "0" stands for no word.
	Text JoinWords(const vector<vector<Text>> &rows)
	{
		constexpr size_t WORDS_PER_NAME = 3;
		Text name;
		// Row 0 and column 0 are skipped: words come from columns 1 to 3 of the rows after the
		// first.
		for(size_t column = 1; column <= WORDS_PER_NAME; ++column) {
			vector<Text> words;
			for(size_t i = 1; i < rows.size(); ++i) {
				// Rows may be shorter than others, and empty cells are no candidates.
				if(column < rows[i].size() && !rows[i][column].empty())
					words.push_back(rows[i][column]);
			}
			if(words.empty())
				continue;

			// "0" takes part in the draw like a word. From "Big", "Blue" and "0", drawing "0"
			// leaves this part of the name out.
			const Text &word = Random::Pick(words);
			if(word != "0")
				name += word;
		}
		return name;
	}
}

Text PickRandomName()
{
	constexpr int MAX_TRIES = 50;
	const optional<Text> table = LoadNameWords();
	if(!table)
		return "";
	const vector<vector<Text>> rows = ReadRows(*table);
	Text name = JoinWords(rows);
	// Up to 50 new draws follow the first. The limit ends the loop even if the table yields
	// nothing narrow enough; the last name is then returned as it is.
	for(int i = 0; i < MAX_TRIES && PlayerName::Width(name) > PlayerName::MAX_WIDTH; ++i)
		name = JoinWords(rows);
	return name;
}
}
