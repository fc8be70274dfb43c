// Prints the payback of a fish table, by cannon and by source:
//     hours [how many [cannon ..]]         in so many hours
//     hours weak [how many [cannon ..]]    the same with weaker cannons than the player owns, at any fish or only at those with cards
//     hours first [how many [cannon ..]]   the first hour of so many newcomers: how often a catch pays twenty shots or more
//     hours hunts [how many [cannon ..]]   in hunts for the Sea Beast, cards included
//     hours visits [how many [cannon ..]]  in visits of bosses, for players who fire at nothing else
//     hours races [how many [room ..]]     who wins the treasure races in such rooms, when the player fires at the wanted fish and when not
//     hours bought [how many [cannon ..]]  how long the coins last that the shop sells for $6
#include "HourReports.h"
#include "client/core/CannonLevel.h"
#include "client/core/RoomKind.h"
#include "client/tables/Config.h"

using namespace std;
using namespace Rivu;

namespace {
constexpr int CANNONS[]{CannonLevel::FIRST, CannonLevel::X100, CannonLevel::X300, CannonLevel::X1000, CannonLevel::X3000,
	CannonLevel::X9000, CannonLevel::X25000};
constexpr int ROOMS[]{RoomKind::SHALLOW_BAY, RoomKind::CORAL_GARDEN, RoomKind::SUNKEN_CITY, RoomKind::STORM_OCEAN, RoomKind::ABYSS};

struct Bench {
	string_view name;
	// Runs once for each id: those of cannons, or of rooms.
	void (*run)(int id, int times);
	span<const int> defaultIds = CANNONS;
};

constexpr Bench BENCHES[]{
	{"", &PrintPayback},
	{"weak", &PrintPaybackOfWeakCannons},
	{"first", &PrintFirstHours},
	{"hunts", &PrintHunts},
	{"visits", &PrintBossVisits},
	{"races", &PrintRaces, ROOMS},
	{"bought", &PrintBoughtCoins},
};
}

int main(int argc, char **argv)
{
	const bool hasName = argc > 1 && !isdigit(argv[1][0]);
	const auto bench = ranges::find(BENCHES, string_view(hasName ? argv[1] : ""), &Bench::name);
	if(bench == end(BENCHES)) {
		fprintf(stderr, "hours [weak|first|hunts|visits|races|bought] [how many [cannon or room ..]]\n");
		return 1;
	}

	constexpr int USUAL_TIMES = 10;
	const int firstNumber = hasName ? 2 : 1;
	const int times = argc > firstNumber ? stoi(argv[firstNumber]) : USUAL_TIMES;
	vector<int> ids;
	for(int i = firstNumber + 1; i < argc; ++i)
		ids.push_back(stoi(argv[i]));
	if(ids.empty())
		ids.assign(bench->defaultIds.begin(), bench->defaultIds.end());

	Config::Init();
	for(int id : ids)
		bench->run(id, times);
}
