#pragma once

#include "TableSpot.h"

namespace Rivu {
// Finds places for panels that pass over the table, such as amounts, badges and cards.
//
// Points and sizes are those of the screen.
struct PassingPlaces {
	// Takes the place nearest to `wanted` that covers no boss, show, button or other panel. On a full table, the one that covers least of
	// these. The player's own panels may cover passing ones of others.
	static Vec2 Take(const TableSpot &wanted, float seconds, bool isOwn = true);
	// Takes the nearest place as Take does, but none that is far away.
	static std::optional<Vec2> TakeNear(const TableSpot &wanted, float seconds, bool isOwn = true);
	// Whether a boss, a picture of a show or a greater sum of the player's has come to that panel, or any of his sums or a great fish to
	// another player's.
	static bool IsOvertaken(Ref<Node> owner);
};
}
