#pragma once

#include "engine/core/Vec.h"

namespace Rivu {
// A shot that the client reports to the server.
struct ShotReport {
	int seatId = 0, weaponId = 0;
	// A fraction of the table, see Position.
	Vec2 aim = {};
	int bulletId = 0;
};

// A bullet that has hit a fish.
struct HitReport {
	int seatId = 0, bulletId = 0, weaponId = 0, fishId = 0;
	// The direction of the bullet's flight.
	Vec2 dir = {};
};
}
