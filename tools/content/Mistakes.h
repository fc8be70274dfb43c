#pragma once

#include "SourceCode.h"
#include "engine/core/Json.h"

namespace Rivu {
// What is wrong at a place in a file, which is named from the project's root.
struct Mistake {
	Text file;
	int64_t line;
	Text what;

	// From the message of a reader, such as "styles.yaml: line 7: .." or "styles.yaml:7: ..". Without a line it is the first one.
	static Mistake Parse(const Text &message);
	// "styles.yaml:7", which editors can open.
	Text Place() const { return file + ":" + std::to_string(line); }
	bool operator==(const Mistake &) const = default;
};

// How a word stands in code and JSON, and how the row of a table begins: Mistakes::Report finds the line by these.
inline Text Quoted(const Text &word) { return "\"" + word + "\""; }
inline Text RowOf(const Text &key) { return "\n" + key + "\t"; }

// What the checkers have found.
class Mistakes {
public:
	const std::vector<Mistake> &All() const { return all; }
	void Add(Mistake mistake) { all.push_back(std::move(mistake)); }
	void Remove(const Text &what);
	// One mistake may show at many places: the first place is printed, with the number of the others. What only follows from another
	// mistake is left out.
	void Print() const;

	// Reports `what` at the place of the word in the file.
	void Report(const Text &file, const Text &word, const Text &what);
	void Report(const SourceCode &code, size_t index, const Text &what);
	void Report(const std::filesystem::path &path, const Text &text, size_t position, const Text &what);
	// Reports it unless `isGood`. Returns `isGood`.
	bool Expect(bool isGood, const Text &file, const Text &word, const Text &what);
	// Returns none when the file cannot be read. Reports that, and members that stand there twice.
	Json ReadJson(const SourceCode &code);

private:
	std::vector<Mistake> all;
};
}
