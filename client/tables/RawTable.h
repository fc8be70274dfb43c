// A table of the bundle "config" as text: a line of column names, then one row per line, with tabs between the cells.
#pragma once

#include "engine/core/SharedList.h"

namespace Rivu::Config {
void ReadCell(std::string_view cell, int &field);
void ReadCell(std::string_view cell, int64_t &field);
void ReadCell(std::string_view cell, float &field);
void ReadCell(std::string_view cell, double &field);
inline void ReadCell(std::string_view cell, Text &field) { field = cell; }
// 0 or 1.
void ReadCell(std::string_view cell, bool &field);
// Numbers between commas; an empty one is not a number.
void ReadCell(std::string_view cell, SharedList<int> &field);

template <class E> requires std::is_enum_v<E> void ReadCell(std::string_view cell, E &field)
{
	int number = 0;
	ReadCell(cell, number);
	field = E(number);
}

// Reads the cells of one row. Throws for a cell that is not a number, and for a missing column.
class RowReader {
public:
	// `areRead` has a flag for each column, which the first reader of the column sets: see RawTable::LogUnreadColumns.
	RowReader(const Text &tableName, const std::vector<std::string_view> &columnNames, std::span<const std::string_view> cells,
		std::vector<bool> &areRead)
		: tableName(tableName), columnNames(columnNames), cells(cells), areRead(areRead)
	{}

	template <class T> void ReadKey(T &field) const { ReadCell(ReadCellAt(0), field); }
	template <class T> void Read(std::string_view column, T &field) const { ReadCell(ReadCellAt(column), field); }
	// ReadCellAt returns the text of a cell, and notes that its column is read.
	std::string_view ReadCellAt(size_t column) const;
	std::string_view ReadCellAt(std::string_view column) const;
	// Adds the table, the row and the column to any error.
	void ReadWithContext(const std::function<void(const RowReader &)> &read) const;

	const Text &TableName() const { return tableName; }
	const std::vector<std::string_view> &ColumnNames() const { return columnNames; }
	// For tools that look at all cells: no column counts as read.
	std::span<const std::string_view> Cells() const { return cells; }

private:
	const Text &tableName;
	const std::vector<std::string_view> &columnNames;
	std::span<const std::string_view> cells;
	std::vector<bool> &areRead;
	// The column that was read last.
	mutable size_t lastColumn = 0;
};

std::vector<std::string_view> Split(std::string_view text, char separator);
// All lines that are not empty.
std::vector<std::string_view> Lines(std::string_view text);

// Reads each field from the column with the field's name.
#define COLUMNS(in, ...) ::Rivu::Config::ReadColumns(in, #__VA_ARGS__, __VA_ARGS__)
template <class... T> void ReadColumns(const RowReader &in, std::string_view names, T &...fields)
{
	auto next = [&] {
		size_t end = std::min(names.find(','), names.size());
		std::string_view name = names.substr(0, end);
		names.remove_prefix(std::min(names.size(), end + 2));
		return name;
	};
	(in.Read(next(), fields), ...);
}

// A table as text cells; it keeps the text that they point into.
class RawTable {
public:
	RawTable(Text file, Text text);
	RawTable(const RawTable &) = delete;

	size_t Size() const { return keys.size(); }
	// A later row with the same key has replaced the earlier one.
	RowReader At(size_t row) const { return {name, columnNames, std::span(cells).subspan(rows[row], columnNames.size()), areRead}; }
	std::vector<RowReader> Rows() const;
	// Warns of columns that no row has read: their names may be misspelt.
	void LogUnreadColumns() const;

private:
	void ReadRow(std::string_view line);

	Text name;
	Text content;
	std::vector<std::string_view> columnNames;
	std::vector<std::string_view> cells;
	// The index of each row's first cell.
	std::vector<size_t> rows;
	// The index of each key's row.
	std::unordered_map<std::string_view, size_t> keys;
	// Whether each column has been read.
	mutable std::vector<bool> areRead;
};
}
