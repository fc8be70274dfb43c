/*
 * Sorts kinds of fish by how they turn, from the table "fishes". Init replaces the sets as a
 * whole, and GetMoveType searches them.
 */
#include "FishType.h"

#include "client/tables/Config.h"
#include "client/tables/Table.h"

using namespace std;

namespace Rivu {
namespace {
	struct MoveTypeTable {
		vector<set<int>> kinds;
	};

	// The kinds of fish of each movement type.
	auto &kindsByMoveType = Service<MoveTypeTable>().kinds;

	const Config::ConfigFile moveTypeFile("fishes", &FishType::Init);
}

// One bracketed list of fish kinds per movement type.
void FishType::Init(const Text &table)
{
	kindsByMoveType.clear();
	istringstream lists(table);

	for(Text list; getline(lists, list, ']');) {
		ranges::replace_if(list, [](char c) { return c == '[' || c == ','; }, ' ');
		istringstream numbers(list);
		// The position of a list is its MoveType, so an empty list still needs its set: in
		// "[1,2][][7]", 7 is NotTurnNotRotate.
		set<int> &ids = kindsByMoveType.emplace_back();
		for(Text number; numbers >> number;) {
			int id = 0;
			Config::ReadCell(number, id);
			ids.insert(id);
		}
	}
}

FishType::MoveType FishType::GetMoveType(int fishResId)
{
	// The first list with the kind wins; kinds in none of these lists get NotTurnAndRotate.
	for(int type = 0; type < NotTurnAndRotate && type < ssize(kindsByMoveType); ++type) {
		if(kindsByMoveType[type].contains(fishResId))
			return MoveType(type);
	}
	return NotTurnAndRotate;
}
}
