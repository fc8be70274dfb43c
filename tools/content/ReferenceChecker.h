#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"
#include "client/tables/Table.h"

#include <regex>

namespace Rivu {
// Checks what cells of tables, members of the sandbox's data and fields of components name: their column, or their own name, tells what it
// has to be.
class ReferenceChecker {
public:
	ReferenceChecker(const ProjectNames &names, Mistakes &mistakes);
	// Every column with words needs a rule, so that a misspelt one is found.
	void CheckTables();
	void CheckData();
	// Checks the texts that a template gives to a component. The file is named from the project's root.
	void CheckFields(const Text &file, Component &part);

private:
	struct Rule {
		// The names for which it holds: "table.column" or "Class.field"; of data only the member's name.
		std::regex pattern;
		// "there is no sound ", which the word follows.
		Text lacking;
		std::function<bool(const Text &)> isThere;
		// Whether a report ends with the column, since its words could stand anywhere.
		bool namesColumn = false;
	};

	static std::vector<Rule> ColumnRules(const ProjectNames &names);
	static std::vector<Rule> MemberRules();
	static std::vector<Rule> FieldRules(const ProjectNames &names);
	static const Rule *Find(const std::vector<Rule> &rules, const Text &name);
	void CheckColumn(const Text &file, std::span<const Config::RowReader> rows, size_t index);
	void CheckMember(const Text &file, const Text &text, const Text &name, const Json &value);
	void CheckValue(const Text &file, const Text &text, const Text &name, const Text &word);
	void ExpectItems(const Text &file, const Text &word);

	const ProjectNames &names;
	Mistakes &mistakes;
	const std::vector<Rule> columns, members, fields;
	// The rule of each field that has been met; none when there is none.
	std::map<const Field *, const Rule *> rulesOfFields;
};
}
