#pragma once

#include "engine/core/Json.h"

namespace Rivu {
// A kind of room at the fish tables: the deeper, the larger the fish, and the dearer a shot. The conditions for entering
// stand in answers/room_list.json.
struct TableRoom {
	int id;
	// The weakest cannon that can be chosen there.
	int lowestCannon;
	// Who swims there: names of tracks in content/config, without the number that ends them. Big fish come one by one, too.
	std::vector<Text> schools, singles, bigFish;

	// The first room for an unknown id.
	static const TableRoom &ForRoom(int id);
	// A track with that kind of fish, in any room; empty for none.
	static Text TrackWith(int kind);
	// The deepest room that such a player may enter.
	static const TableRoom &DeepestFor(int cannon, int64_t coins);
};
}
