#pragma once

#include "Mistakes.h"

namespace Rivu {
// Checks the texts of the language table, which stand there in all languages.
class LanguageChecker {
public:
	explicit LanguageChecker(Mistakes &mistakes) : mistakes(mistakes) {}
	void Check();

private:
	// A row as it is written, and its cells.
	struct Row {
		Text line, key, simplified, traditional, english;
	};

	void ReadRows();
	// Notes which letters the two Chinese scripts write in different ways.
	void ReadLetters();
	void CheckForm(const Row &row);
	void CheckPlaceholders(const Row &row);
	void CheckLanguages(const Row &row);
	void CheckNumbers(const Row &row);
	void Report(const Row &row, const Text &what);

	Mistakes &mistakes;
	std::vector<Row> rows;
	// All English words, in small letters.
	std::set<Text> words;
	// The traditional letter for a simplified one, where all texts but a few have that.
	std::map<char32_t, char32_t> traditionalLetters;
};
}
