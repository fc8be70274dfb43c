/*
 * Holds the fixed table of rooms and looks things up in it: the room for an id, a track with a
 * given kind of fish, and the deepest room open to a player. Fish and cannons stand here in code,
 * while the conditions for entering come from the room_list answer. The room id joins the two, so
 * both must use the same ids.
 */
#include "TableRoom.h"

#include "client/core/CannonLevel.h"
#include "client/core/RoomKind.h"
#include "sandbox/DataFiles.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	// The order counts: the first entry is the fallback of ForRoom, and TrackWith returns the
	// first match from the top.
	const TableRoom ROOMS[] = {
		{
			.id = RoomKind::SHALLOW_BAY,
			.lowestCannon = CannonLevel::FIRST,
			.schools = {"school_clown", "school_blue", "school_shrimp", "school_krill", "school_sprat"},
			.singles = {"turtles", "jellies", "crabs", "octopus", "seals"},
			.bigFish = {"whale", "shark", "gold_turtle"},
		},
		{
			.id = RoomKind::CORAL_GARDEN,
			.lowestCannon = CannonLevel::X100,
			.schools = {"school_clown", "school_perch", "school_puffer", "school_blue"},
			.singles = {"turtles", "roses", "squids", "octopus", "rubies", "seals"},
			.bigFish = {"shark", "gold_turtle", "gold_shark", "whale"},
		},
		{
			.id = RoomKind::SUNKEN_CITY,
			.lowestCannon = CannonLevel::X1000,
			.schools = {"school_sprat", "school_perch", "school_puffer", "school_lantern"},
			.singles = {"lobsters", "rubies", "squids", "jades", "octopus", "crabs"},
			.bigFish = {"gold_shark", "shark", "gold_turtle"},
		},
		{
			.id = RoomKind::STORM_OCEAN,
			.lowestCannon = CannonLevel::X3000,
			.schools = {"school_lantern", "school_sprat", "school_puffer"},
			.singles = {"dolphins", "seals", "jades", "lobsters", "roses"},
			.bigFish = {"gold_whale", "whale", "gold_shark"},
		},
		{
			.id = RoomKind::ABYSS,
			.lowestCannon = CannonLevel::X5000,
			.schools = {"school_lantern", "school_puffer", "school_krill"},
			.singles = {"deep_squids", "dolphins", "jades", "octopus", "roses"},
			.bigFish = {"gold_whale", "whale", "gold_turtle"},
		},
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
		for(const vector<Text> *names : {&room.schools, &room.singles, &room.bigFish}) {
			// The names lack their final number, so the first track stands for the rest: "whale"
			// is looked up as "whale_1".
			for(const Text &name : *names) {
				if(ranges::count(FishFacts::FishOfTrack(name + "_1"), kind, &FishFacts::TrackFish::kind))
					return name;
			}
		}
	}
	return "";
}

const TableRoom &TableRoom::DeepestFor(int cannon, int64_t coins)
{
	const Json rooms = DataFiles::ReadAnswer("room_list").At(0).At("result").At("rooms");
	int deepest = 0;
	for(const Json &room : rooms.Items()) {
		// Both conditions must hold, and the largest id wins, whatever the order of the list. If
		// no room admits the player, ForRoom gets 0, and an id that is not in ROOMS gives the
		// first room.
		if(cannon >= room.At("gLv").As<int>() && coins >= room.At("min_chip").As<int64_t>())
			deepest = max(deepest, room.At("rid").As<int>());
	}
	return ForRoom(deepest);
}
}
