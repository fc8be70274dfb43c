/*
 * Cuts the text of a table into cells, and turns single cells into numbers, flags and lists.
 * RawTable owns the text; its constructor splits it once and notes in `rows` and `keys` where each
 * accepted row begins. The RowReaders from At and Rows only point into the table, so they must not
 * outlive it. They mark in the shared `areRead` which columns were asked for, so LogUnreadColumns
 * makes sense only after the rows have been read.
 */
#include "RawTable.h"

#include "engine/core/Limits.h"
#include "engine/core/Log.h"

using namespace std;

namespace Rivu::Config {
namespace {
	template <class N> void ReadNumber(string_view cell, N &field)
	{
		// Trims blanks: " 12 " is cut from 1 to 3. For a cell of blanks only, `from` is the size
		// and `to` is 0, which leaves an empty text that fails below.
		const size_t from = min(cell.find_first_not_of(" \t"), cell.size());
		const size_t to = cell.find_last_not_of(" \t") + 1;
		string_view digits = cell.substr(from, max(to, from) - from);
		// from_chars takes a minus, but no plus.
		if(digits.starts_with('+'))
			digits.remove_prefix(1);
		auto [end, error] = from_chars(digits.data(), digits.data() + digits.size(), field);
		// from_chars is content with the start of "12a", so the end has to be checked too. The
		// field holds 12 by then, though this throws.
		if(error != errc() || end != digits.data() + digits.size())
			throw ParseError("no number: \"" + Text(cell) + "\"");
	}
}

void ReadCell(string_view cell, int &field)
{
	ReadNumber(cell, field);
	Limits::RequireInRange(field, Limits::INT32_FROM_OUTSIDE);
}

void ReadCell(string_view cell, int64_t &field)
{
	ReadNumber(cell, field);
	Limits::RequireInRange(field);
}

void ReadCell(string_view cell, float &field) { ReadNumber(cell, field); }
void ReadCell(string_view cell, double &field) { ReadNumber(cell, field); }

void ReadCell(string_view cell, bool &field)
{
	// Any number but 0 counts as true.
	int number = 0;
	ReadCell(cell, number);
	field = number != 0;
}

void ReadCell(string_view cell, SharedList<int> &field)
{
	field = {};
	// An empty cell throws and doesn't give an empty list, because Split makes one empty piece of
	// it.
	for(string_view piece : Split(cell, ',')) {
		int number = 0;
		ReadCell(piece, number);
		field.Add(number);
	}
}

vector<string_view> Split(string_view text, char separator)
{
	vector<string_view> pieces;
	// The round that finds no further separator still adds the rest, so there is at least one
	// piece: "a,,b" gives "a", "" and "b", and an empty text gives "".
	for(size_t from = 0, to = 0; to != text.npos; from = to + 1) {
		to = text.find(separator, from);
		pieces.push_back(text.substr(from, to - from));
	}
	return pieces;
}

vector<string_view> Lines(string_view text)
{
	vector<string_view> lines = Split(text, '\n');
	erase_if(lines, [](string_view line) { return line.find_first_not_of(" \t") == line.npos; });
	return lines;
}

string_view RowReader::ReadCellAt(size_t column) const
{
	// Set before the cell is parsed, so that ReadWithContext can name the column if parsing fails.
	lastColumn = column;
	areRead[column] = true;
	return cells[column];
}

// Rows mostly read their columns in the order of the table, so the next column is tried first.
string_view RowReader::ReadCellAt(string_view column) const
{
	// lastColumn starts at 0, so after ReadKey the first guess is column 1.
	if(lastColumn + 1 < columnNames.size() && columnNames[lastColumn + 1] == column)
		return ReadCellAt(lastColumn + 1);
	auto found = ranges::find(columnNames, column);
	if(found == columnNames.end())
		throw KeyError("no column " + Text(column));
	return ReadCellAt(size_t(found - columnNames.begin()));
}

void RowReader::ReadWithContext(const function<void(const RowReader &)> &read) const
{
	try {
		read(*this);
	}
	catch(const Error &e) {
		throw ParseError(tableName + ", row " + Text(cells[0]) + ", " + Text(columnNames[lastColumn]) + ": " + e.message);
	}
}

RawTable::RawTable(Text file, Text text) : name(std::move(file)), content(std::move(text))
{
	// Has to come before the split: the views point into `content`, and erasing later would shift
	// the text under them.
	erase(content, '\r');
	vector<string_view> lines = Split(content, '\n');
	columnNames = Split(lines[0], '\t');
	areRead.resize(columnNames.size());

	// Of two columns with the same name the later one counts.
	for(auto column = columnNames.begin(); column != columnNames.end(); ++column) {
		// An empty name hides the earlier column from the search by name, and from the warnings of
		// LogUnreadColumns.
		if(find(column + 1, columnNames.end(), *column) != columnNames.end())
			*column = "";
	}

	cells.reserve(lines.size() * columnNames.size());
	for(string_view line : span(lines).subspan(1)) {
		// A comment for editors of the table.
		if(!line.starts_with('#'))
			ReadRow(line);
	}
}

vector<RowReader> RawTable::Rows() const
{
	vector<RowReader> readers;
	for(size_t i = 0; i < Size(); ++i)
		readers.push_back(At(i));
	return readers;
}

void RawTable::LogUnreadColumns() const
{
	// The key column is not checked. A table without rows stays silent, as nobody could have read
	// its columns.
	for(size_t i = 1; i < columnNames.size() && Size(); ++i) {
		if(!areRead[i] && !columnNames[i].empty())
			Log::Warning(name + ": nobody reads the column " + Text(columnNames[i]));
	}
}

void RawTable::ReadRow(string_view line)
{
	const size_t firstCell = cells.size();
	for(size_t begin = 0, end = 0; end != line.npos; begin = end + 1) {
		end = line.find('\t', begin);
		cells.push_back(line.substr(begin, end - begin));
	}

	auto warn = [&](const Text &what) {
		// If blanks stand in place of tabs, the first cell is the whole line; only its part up to
		// the first blank names the row.
		Log::Warning(name + ", row " + Text(cells[firstCell].substr(0, cells[firstCell].find(' '))) + ": " + what);
	};

	if(size_t count = cells.size() - firstCell; count != columnNames.size()) {
		const Text hint = count < columnNames.size() && line.find("  ") != line.npos ? "; tabs separate them, and here are blanks" : "";
		// The last newline of a file leaves an empty line, which is no reason to warn.
		if(!line.empty())
			warn(to_string(count) + " cells in place of " + to_string(columnNames.size()) + hint);
		// Takes back the cells of the rejected line.
		cells.resize(firstCell);
	}
	else if(auto [same, isNew] = keys.try_emplace(cells[firstCell], rows.size()); isNew)
		rows.push_back(firstCell);
	else {
		warn(Text(cells[firstCell]) + " stands there twice");
		// The later row takes the earlier one's place in the order. No entry is added to `rows` or
		// `keys`, so both keep the same size, on which Size and At rely.
		rows[same->second] = firstCell;
	}
}
}
