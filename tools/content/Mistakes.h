#pragma once

#include "SourceCode.h"
#include "engine/core/Json.h"

namespace Rivu {
// "styles.yaml: line 7: .." becomes "styles.yaml:7: ..", which editors can open.
Text AtLine(const Text &mistake);

// How a word stands in code and JSON, and how the row of a table begins: Mistakes::Report finds the line by these.
inline Text Quoted(const Text &word) { return "\"" + word + "\""; }
inline Text RowOf(const Text &key) { return "\n" + key + "\t"; }

// What the checkers have found, a line each, with file and line. Files are named from the project's root.
class Mistakes {
public:
	const std::vector<Text> &All() const { return all; }
	void Add(const Text &mistake) { all.push_back(mistake); }
	void Add(const std::vector<Text> &mistakes) { std::ranges::copy(mistakes, std::back_inserter(all)); }
	void RemoveEndingWith(const Text &end);

	// Reports `what` at the place of the word in the file.
	void Report(const Text &file, const Text &word, const Text &what);
	void Report(const SourceCode &code, size_t index, const Text &what);
	void Report(const std::filesystem::path &path, const Text &text, size_t position, const Text &what);
	void ReportLine(const Text &file, ptrdiff_t line, const Text &what) { Add(file + ":" + std::to_string(line) + ": " + what); }
	// Reports it unless `isGood`. Returns `isGood`.
	bool Expect(bool isGood, const Text &file, const Text &word, const Text &what);
	// Returns none when the file cannot be read. Reports that, and members that stand there twice.
	Json ReadJson(const SourceCode &code);

private:
	std::vector<Text> all;
};
}
