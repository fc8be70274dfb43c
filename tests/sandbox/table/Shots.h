#pragma once

#include "sandbox/table/TableServer.h"

namespace Rivu {
// The player's seat at the tables of the sandbox's tests.
constexpr int OWN_SEAT = 1;

// Fires once, and hits that fish.
inline void Shoot(TableServer &table, int fishId, int weaponId, int seatId = OWN_SEAT)
{
	constexpr int BULLET = 1;
	table.Fire(seatId, weaponId, {}, BULLET);
	table.OnBulletHit(seatId, BULLET, fishId, {0, 1});
}
}
