#include "ConfigTables.h"

#include "client/assets/Asset.h"
#include "client/tables/FishTables.h"
#include "client/tables/Table.h"
#include "sandbox/account/Account.h"

using namespace std;

namespace Rivu {
namespace {
	Text ReadTable(const Text &table) { return Asset::LoadText(table, "config").value_or(""); }

	template <class T> map<int, T> ReadColumn(const Text &table, const Text &column)
	{
		Config::RawTable rows(table, ReadTable(table));
		map<int, T> values;
		for(size_t i = 0; i < rows.Size(); ++i) {
			int32_t id = 0;
			rows.At(i).ReadKey(id);
			rows.At(i).Read(column, values[id]);
		}
		return values;
	}
}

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
		case Money::COINS: return Account::COINS;
		case Money::DIAMONDS: return Account::DIAMONDS;
		case Money::MEDALS: return Account::MEDALS;
		default: return Account::Item(itemId);
	}
}

bool ConfigTables::IsBoss(int kind) { return TypeOfFish(kind) == Config::Fish::BOSS; }

Text ConfigTables::Family(int kind)
{
	static const map<int, Text> families = ReadColumn<Text>("ct_fish", "family");
	auto family = families.find(kind);
	return family == families.end() ? "" : family->second;
}

const vector<int> &ConfigTables::Multiples(int kind)
{
	static const map<int, vector<int>> all = [] {
		map<int, vector<int>> read;
		Config::RawTable rows("ct_fish", ReadTable("ct_fish"));
		for(size_t i = 0; i < rows.Size(); ++i) {
			int32_t id = 0;
			Text cell;
			rows.At(i).ReadKey(id);
			rows.At(i).Read("float_score", cell);
			istringstream numbers(cell);
			for(Text number; getline(numbers, number, ',');)
				read[id].push_back(stoi(number));
		}
		return read;
	}();

	static const vector<int> none;
	auto it = all.find(kind);
	return it == all.end() ? none : it->second;
}

double ConfigTables::MeanMultiple(int kind)
{
	const vector<int> &multiples = Multiples(kind);
	double mean = 0, left = 1;
	for(size_t i = 0; i < multiples.size(); ++i) {
		double more = i + 1 < multiples.size() ? HIGHER_MULTIPLE_CHANCE : 0;
		mean += multiples[i] * left * (1 - more);
		left *= more;
	}
	return mean;
}

const vector<ConfigTables::TrackFish> &ConfigTables::FishOfTrack(const Text &name)
{
	static map<Text, vector<TrackFish>> tracks;
	auto [known, isNew] = tracks.try_emplace(name);
	vector<TrackFish> &swims = known->second;
	if(!isNew)
		return swims;

	istringstream in(ReadTable(name));
	Text line;
	getline(in, line);
	while(getline(in, line)) {
		TrackFish swim{};
		char bar;
		istringstream(line) >> swim.kind >> bar >> swim.enterSeconds >> bar >> swim.leaveSeconds >> bar >> swim.pathId;
		swims.push_back(swim);
	}
	return swims;
}
}
