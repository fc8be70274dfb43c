#pragma once

#include "ReferenceChecker.h"
#include "client/tables/Table.h"

#include <regex>

namespace Rivu {
// Checks what cells of tables and members of the sandbox's data name: their column, or their own name, tells what it has to be.
class MeaningChecker {
public:
	explicit MeaningChecker(ReferenceChecker &checker);
	// Every column with words needs a meaning, so that a misspelt one is found.
	void CheckTables();
	void CheckData();

private:
	struct Meaning {
		// The names that have this meaning: of tables with a dot between table and column; of data only the member's name.
		std::regex pattern;
		// "there is no sound ", which the word follows.
		Text lacking;
		std::function<bool(const Text &)> isThere;
		// Whether a report ends with the column, since its words could stand anywhere.
		bool namesColumn = false;
	};

	static const Meaning *Find(const std::vector<Meaning> &meanings, const Text &name);
	void CheckColumn(const Text &file, std::span<const Config::RowReader> rows, size_t index);
	void CheckMember(const Text &file, const Text &text, const Text &name, const Json &value);
	void CheckValue(const Text &file, const Text &text, const Text &name, const Text &word);
	void ExpectThing(const Text &file, const Text &word);

	ReferenceChecker &references;
	std::vector<Meaning> columns, members;
};
}
