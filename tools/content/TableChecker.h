#pragma once

#include "Mistakes.h"
#include "ProjectNames.h"

namespace Rivu {
// Checks the form of tables: their cells, and the names in them.
class TableChecker {
public:
	TableChecker(const ProjectNames &names, Mistakes &mistakes) : names(names), mistakes(mistakes) {}
	void Check();

private:
	// Finds templates that players would see as plain placeholders.
	void CheckMadeTemplates();
	// Finds pictures of atlases that are not there.
	void CheckAtlas(const std::filesystem::path &file);
	// Finds rows that begin with the same name.
	void CheckKeys(const std::filesystem::path &file);
	// Finds blanks in place of tabs and words among numbers.
	void CheckCells(const std::filesystem::path &file);
	void CheckTextKeys();
	// Cells that a spreadsheet has put into quotes.
	void CheckQuotes();

	const ProjectNames &names;
	Mistakes &mistakes;
};
}
