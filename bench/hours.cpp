// Prints the payback of a fish table, by cannon and by source:
//     hours [how many [cannon ..]]         in so many hours
//     hours weak [how many [cannon ..]]    the same with weaker cannons than the player owns, at any fish or only at those with cards
//     hours first [how many [cannon ..]]   the first hour of so many newcomers: how often a catch pays twenty shots or more
//     hours hunts [how many [cannon ..]]   in hunts for the Sea Beast, cards included
//     hours visits [how many [cannon ..]]  in visits of bosses, for players who fire at nothing else
//     hours races [how many [room ..]]     who wins the treasure races in such rooms, when the player fires at the wanted fish and when not
//     hours bought [how many [cannon ..]]  how long the coins last that the shop sells for $6
#include "CannonId.h"
#include "Config.h"
#include "HourReports.h"
#include "RoomId.h"

using namespace std;
using namespace Rivu;

int main(int count, char **words)
{
	Config::Init();
	using Bench = void (*)(int cannonOrRoom, int times);
	const map<Text, Bench> benches{
		{"hunts", &PlayHunts},
		{"visits", &PlayBossVisits},
		{"races", &PlayRaces},
		{"bought", &SpendBoughtCoins},
		{"weak", &PlayWeakly},
		{"first", &PlayFirstHours},
	};
	const auto named = count > 1 ? benches.find(words[1]) : benches.end();
	const Bench bench = named == benches.end() ? &PlayWithBestCannon : named->second;
	const int firstNumber = named == benches.end() ? 1 : 2;
	const int times = count > firstNumber ? stoi(words[firstNumber]) : 10;

	vector<int> cannonsOrRooms;
	for(int i = firstNumber + 1; i < count; ++i)
		cannonsOrRooms.push_back(stoi(words[i]));
	if(cannonsOrRooms.empty() && bench == &PlayRaces)
		cannonsOrRooms = {RoomId::SHALLOW_BAY, RoomId::CORAL_GARDEN, RoomId::SUNKEN_CITY, RoomId::STORM_OCEAN, RoomId::ABYSS};
	if(cannonsOrRooms.empty())
		cannonsOrRooms = {
			CannonId::FIRST, CannonId::X100, CannonId::X300, CannonId::X1000, CannonId::X3000, CannonId::X9000, CannonId::X25000};
	for(int cannonOrRoom : cannonsOrRooms)
		bench(cannonOrRoom, times);
}
