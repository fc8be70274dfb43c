#pragma once

#include "TableSpot.h"

namespace Rivu {
// Panels that pass over the table, such as amounts, badges and cards, and where they appear. `WinPanelPlaces::PlacePassing` shows one.
//
// Points and sizes are those of the screen.
class PassingPanels {
public:
	// The area that a panel there would cover of those that stay.
	using CoveredAt = std::function<float(Vec2 at, Vec2 size)>;

	// Takes the place nearest to `wanted` that covers no boss, show, button or other passing panel. On a full table, the one that covers
	// least of these. The player's own panels may cover those of others.
	static Vec2 Place(const TableSpot &wanted, float seconds, bool isOwn, const CoveredAt &fixedCoveredAt);
	static void Remove(Ref<Node> owner);
	// The area that another panel there would cover of these.
	static float CoveredArea(Vec2 at, Vec2 size);

	// Whether a boss, a picture of a show, or one of the player's own panels, has come to that panel.
	static bool IsOvertaken(Ref<Node> owner);
	// Whether a show has begun since the panel appeared.
	static bool IsOutdated(Ref<Node> owner);
	// A show begins: the panels until now tell of earlier wins.
	static void OutdateAll();
	// Something greater covers this rectangle: the panels below it go.
	static void OutdateAt(Vec2 at, Vec2 size);
};
}
