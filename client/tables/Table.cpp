/*
 * Reads rows into a second map and swaps it in at once, so lookups see the old rows until Publish.
 * Begin has to come first, to drop what an unfinished reading left.
 */
#include "Table.h"

using namespace std;

namespace Rivu::Config {
template <class K> UntypedTable<K>::UntypedTable(initializer_list<const char *> files, Make make, K Shared::*key, DuplicateKey duplicates)
	: ConfigSource(vector(files)), make(make), key(key), duplicates(duplicates)
{}
template <class K> Shared *UntypedTable<K>::Find(const K &id) const { return byKey.Get(id).Get(); }

template <class K> Shared &UntypedTable<K>::At(const K &id) const
{
	if(Shared *row = Find(id))
		return *row;
	ostringstream message;
	message << files.at(0) << " has no row " << id;
	throw KeyError(message.str());
}

template <class K> void UntypedTable<K>::Begin() { unpublished = {}; }
template <class K> void UntypedTable<K>::Publish() { byKey = exchange(unpublished, {}); }

template <class K> void UntypedTable<K>::Read(const Text &file, Text content)
{
	RawTable table(file, std::move(content));
	ReadEach(table.Rows(), [&](const RowReader &row) {
		row.ReadWithContext([&](const RowReader &cells) {
			Obj<Shared> record = make(cells);
			// All files of a table fill the same map, so keys count as duplicates across files
			// too.
			if(duplicates == LATER_WINS)
				unpublished.Set((*record).*key, record);
			else
				unpublished.Add((*record).*key, record);
		});
	});
	table.LogUnreadColumns();
}

// The template's methods are defined in this file, so each type of key needs a line here to link.
template class UntypedTable<int>;
template class UntypedTable<Text>;
}
