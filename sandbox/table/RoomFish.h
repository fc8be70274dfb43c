#pragma once

#include "Json.h"

namespace Rivu {
// A kind of room at the fish tables: the deeper, the larger what swims there, and the dearer a shot. What each asks of
// those who want to enter stands in answers/room_list.json.
struct RoomFish {
	int id;
	// The weakest weapon that its buttons lead to.
	int lowest;
	std::vector<Text> schools, singles, big;

	// The first one for a number that nobody knows.
	static const RoomFish &Of(int id);
	// Whom that kind comes with, in whatever room; empty when it is in none.
	static Text With(int kind);
	// The deepest that he may enter.
	static const RoomFish &BestFor(int weaponId, int64_t coins);
};
}
