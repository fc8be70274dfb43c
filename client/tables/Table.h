// The tables of the bundle "config": a line of column names, then one row per line, with tabs between the cells.
// Any module can have tables of its own; all tables are read together:
//
//     struct Skill : Shared {
//         int32_t skillId = 0, cost = 0;
//         void Read(const RowReader &in) { in.ReadKey(skillId); COLUMNS(in, cost); }
//     };
//     inline Table skills{"ct_skill", &Skill::skillId};
#pragma once

#include "Map.h"

namespace Rivu::Config {
void ReadCell(std::string_view cell, int32_t &field);
void ReadCell(std::string_view cell, int64_t &field);
void ReadCell(std::string_view cell, float &field);
void ReadCell(std::string_view cell, double &field);
inline void ReadCell(std::string_view cell, Text &field) { field = cell; }
// Numbers between commas; an empty one is not a number.
void ReadCell(std::string_view cell, List<int32_t> &field);

// Reads the cells of one row. Throws for a cell that is not a number, and for a missing column.
class RowReader {
public:
	template <class T> void ReadKey(T &field) const { ReadCell(TakeCell(0), field); }
	template <class T> void Read(std::string_view column, T &field) const { ReadCell(TakeCell(column), field); }
	// These return the text of a cell, and note that its column is read: see LogUnreadColumns.
	std::string_view TakeCell(size_t column) const;
	std::string_view TakeCell(std::string_view column) const;
	// Adds the table, the row and the column to any error.
	void ReadWithContext(const std::function<void(const RowReader &)> &read) const;

	const Text &table;
	const std::vector<std::string_view> &names;
	std::span<const std::string_view> cells;
	std::vector<bool> &isRead;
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
	RowReader At(size_t row) const { return {name, names, std::span(cells).subspan(rows[row], names.size()), isRead}; }
	std::vector<RowReader> Rows() const;
	// Warns of columns that no row has read: their names may be misspelt.
	void LogUnreadColumns() const;

private:
	void ReadRow(std::string_view line);

	Text name;
	Text content;
	std::vector<std::string_view> names;
	std::vector<std::string_view> cells;
	// The first cell of each row, and the row of each key.
	std::vector<size_t> rows;
	std::unordered_map<std::string_view, size_t> keys;
	// One for each column.
	mutable std::vector<bool> isRead;
};

// Puts `name` in front of any error.
void AddNameToErrors(const Text &name, const FunctionRef &read);

// Reads all parts that can be read and logs the errors of the others, then throws. Gives up after too many errors.
template <class Parts, class Read> void ReadEach(const Parts &parts, Read read)
{
	constexpr int MAX_ERRORS = 10;
	int broken = 0;
	for(const auto &part : parts) {
		if(!RunGuarded("config", [&] { read(part); }))
			++broken;
		if(broken == MAX_ERRORS)
			break;
	}
	if(broken)
		throw ParseError("not all of it can be read");
}

// Files of the bundle "config". All sources are read first, and published only when all could be read.
class Source {
public:
	explicit Source(std::vector<const char *> files);
	Source(const Source &) = delete;
	virtual ~Source() = default;

	virtual void Begin() {}
	virtual void Read(const Text &file, Text content) = 0;
	virtual void Publish() {}

	std::vector<const char *> files;
	bool isNeeded = true;
};

// A file in a format of its own, which is read after the tables.
class ConfigFile : public Source {
public:
	ConfigFile(const char *file, void (*read)(const Text &content)) : Source({file}), read(read) {}

	void Read(const Text &, Text text) override
	{
		content = std::move(text);
		std::erase(content, '\r');
	}

	void Publish() override { read(std::exchange(content, {})); }

private:
	void (*read)(const Text &);
	Text content;
};

enum DuplicateKey { IS_AN_ERROR, LATER_WINS };

// The part of a table that does not depend on its type of row: it is compiled only once for each type of key.
template <class K> class TableOf : public Source {
public:
	using Make = Obj<Shared> (*)(const RowReader &in);
	TableOf(std::initializer_list<const char *> files, Make make, K Shared::*key, DuplicateKey duplicates);

	Shared *Find(const K &id) const;
	void Begin() override;
	void Read(const Text &file, Text content) override;
	void Publish() override;

	Map<K, Obj<Shared>> byKey;

private:
	Map<K, Obj<Shared>> unpublished;
	Make make;
	K Shared::*key;
	DuplicateKey duplicates;
};

// Rows by their key, in the order of the file. A row that is still in use survives a reload.
template <class T, class K = int32_t> class Table {
public:
	Table(const char *file, K T::*key, DuplicateKey duplicates = IS_AN_ERROR) : Table({file}, key, duplicates) {}
	Table(std::initializer_list<const char *> files, K T::*key, DuplicateKey duplicates = IS_AN_ERROR)
		: source(*new TableOf<K>(files, &Make, static_cast<K Shared::*>(key), duplicates)), rows(source.byKey)
	{}

	// None when there is no such row.
	Obj<T> Get(const K &id) const { return Obj<T>(static_cast<T *>(source.Find(id))); }

	// One field of a row, or `defaultValue` when there is no such row.
	template <class V, class C> V Get(const K &id, V C::*field, std::type_identity_t<V> defaultValue = V()) const
	{
		Shared *row = source.Find(id);
		return row ? static_cast<T *>(row)->*field : defaultValue;
	}

	// The first row for which `fits` is true; none when there is no such row.
	template <class Fits> Obj<T> FindIf(Fits fits) const
	{
		for(const K &id : rows.Keys()) {
			if(Obj<T> row = Get(id); fits(*row))
				return row;
		}
		return nullptr;
	}

	// Never destroyed: tables are read for as long as the game runs.
	TableOf<K> &source;
	Map<K, Obj<Shared>> &rows;

private:
	static Obj<Shared> Make(const RowReader &in)
	{
		Obj<T> row = New<T>();
		row->Read(in);
		return row;
	}
};
}
