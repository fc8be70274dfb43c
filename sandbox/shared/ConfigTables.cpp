#include "ConfigTables.h"

#include "client/assets/Asset.h"
#include "client/tables/Table.h"
#include "sandbox/account/Account.h"

using namespace std;

namespace Rivu {
namespace {
	template <class T> map<int, T> ReadColumn(const Text &table, const Text &column)
	{
		Config::RawTable rows(table, ConfigTables::ReadTable(table));
		map<int, T> values;
		for(size_t i = 0; i < rows.Size(); ++i) {
			int32_t id = 0;
			rows.At(i).ReadKey(id);
			rows.At(i).Read(column, values[id]);
		}
		return values;
	}
}

Text ConfigTables::ReadTable(const Text &table) { return Asset::LoadText(table, "config").value_or(""); }
map<int, Text> ConfigTables::ReadTexts(const Text &table, const Text &column) { return ReadColumn<Text>(table, column); }

int ConfigTables::ReadCell(const Text &table, const Text &column, int id)
{
	static map<pair<Text, Text>, map<int, int>> columns;
	auto [found, isNew] = columns.try_emplace({table, column});
	if(isNew)
		found->second = ReadColumn<int>(table, column);
	auto cell = found->second.find(id);
	return cell == found->second.end() ? 0 : cell->second;
}

Text ConfigTables::RewardName(int itemId)
{
	switch(itemId) {
		case CurrencyId::COINS: return Account::COINS;
		case CurrencyId::DIAMONDS: return Account::DIAMONDS;
		case CurrencyId::MEDALS: return Account::MEDALS;
		default: return Account::Item(itemId);
	}
}
}
