// The tables of the bundle "config". Any module can have tables of its own; all tables are read together:
//
//     struct Skill : Shared {
//         int skillId = 0, cost = 0;
//         void Read(const RowReader &in) { in.ReadKey(skillId); COLUMNS(in, cost); }
//     };
//     inline Table skills{"ct_skill", &Skill::skillId};
#pragma once

#include "ConfigSource.h"
#include "RawTable.h"
#include "engine/core/Map.h"

namespace Rivu::Config {
enum DuplicateKey { IS_AN_ERROR, LATER_WINS };

// The part of a table that does not depend on its type of row: it is compiled only once for each type of key.
template <class K> class UntypedTable : public ConfigSource {
public:
	using Make = Obj<Shared> (*)(const RowReader &in);
	UntypedTable(std::initializer_list<const char *> files, Make make, K Shared::*key, DuplicateKey duplicates);

	Shared *Find(const K &id) const;
	Shared &At(const K &id) const;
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
template <class T, class K = int> class Table {
public:
	Table(const char *file, K T::*key, DuplicateKey duplicates = IS_AN_ERROR) : Table({file}, key, duplicates) {}
	Table(std::initializer_list<const char *> files, K T::*key, DuplicateKey duplicates = IS_AN_ERROR)
		: source(*new UntypedTable<K>(files, &Make, static_cast<K Shared::*>(key), duplicates)), rows(source.byKey)
	{}

	// None when there is no such row.
	Obj<T> Get(const K &id) const { return Obj<T>(static_cast<T *>(source.Find(id))); }

	// A row that has to be there: throws when it is missing.
	const T &At(const K &id) const { return static_cast<const T &>(source.At(id)); }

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
	UntypedTable<K> &source;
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
