#include "TableRoom.h"

#include "ConfigTables.h"
#include "Files.h"
#include "GameRules.h"
#include "RoomId.h"

using namespace std;

namespace Rivu {
namespace {
	const TableRoom ROOMS[] = {
		{RoomId::SHALLOW_BAY, GameRules::FIRST_CANNON, {"school_clown", "school_blue", "school_shrimp", "school_krill", "school_sprat"},
			{"turtles", "jellies", "crabs", "octopus", "seals"}, {"whale", "shark", "gold_turtle"}},
		{RoomId::CORAL_GARDEN, 2110, {"school_clown", "school_perch", "school_puffer", "school_blue"},
			{"turtles", "roses", "squids", "octopus", "rubies", "seals"}, {"shark", "gold_turtle", "gold_shark", "whale"}},
		{RoomId::SUNKEN_CITY, 2121, {"school_sprat", "school_perch", "school_puffer", "school_lantern"},
			{"lobsters", "rubies", "squids", "jades", "octopus", "crabs"}, {"gold_shark", "shark", "gold_turtle"}},
		{RoomId::STORM_OCEAN, 2127, {"school_lantern", "school_sprat", "school_puffer"},
			{"dolphins", "seals", "jades", "lobsters", "roses"}, {"gold_whale", "whale", "gold_shark"}},
		{RoomId::ABYSS, 2130, {"school_lantern", "school_puffer", "school_krill"}, {"deep_squids", "dolphins", "jades", "octopus", "roses"},
			{"gold_whale", "whale", "gold_turtle"}},
	};
}

const TableRoom &TableRoom::ForRoom(int id)
{
	auto room = ranges::find(ROOMS, id, &TableRoom::id);
	return room == end(ROOMS) ? ROOMS[0] : *room;
}

Text TableRoom::TrackWith(int kind)
{
	for(const TableRoom &room : ROOMS) {
		for(const vector<Text> *names : {&room.schools, &room.singles, &room.big}) {
			for(const Text &name : *names) {
				if(ranges::count(ConfigTables::FishOfTrack(name + "_1"), kind, &ConfigTables::TrackFish::kind))
					return name;
			}
		}
	}
	return "";
}

const TableRoom &TableRoom::DeepestFor(int weaponId, int64_t coins)
{
	const Json rooms = Json::Parse(Files::ReadBytes(Paths::Root() + "sandbox/answers/room_list.json")).At(0).At("result").At("rooms");
	int deepest = 0;
	for(const Json &room : rooms.Items()) {
		if(weaponId >= room.At("gLv").As<int>() && coins >= room.At("min_chip").As<int64_t>())
			deepest = max(deepest, room.At("rid").As<int>());
	}
	return ForRoom(deepest);
}
}
