#pragma once

#include "TableSpot.h"

namespace Rivu {
// The panels that pass over the table now, such as amounts, badges and cards.
//
// Points and sizes are those of the screen.
class PassingPanels {
public:
	// The panel stands there for so long. PassingPlaces finds the place.
	static void Add(const TableSpot &spot, float seconds, bool isOwn);
	static void Remove(Ref<Node> owner);
	enum Among { ALL, OWN };
	// The area that another panel there would cover of these, or of the player's own ones.
	static float CoveredArea(Vec2 at, Vec2 size, Among among = ALL);

	// Those that can be seen now.
	static std::vector<TableSpot> Shown();

	struct Panel {
		TableSpot spot;
		bool isOwn;
	};

	// None for a node that has no place.
	static std::optional<Panel> Find(Ref<Node> owner);
	// Whether a show has begun since the panel appeared.
	static bool IsOutdated(Ref<Node> owner);
	// A show begins: the panels until now tell of earlier wins.
	static void OutdateAll();
	// Something greater covers this rectangle: the panels below it go.
	static void OutdateAt(Vec2 at, Vec2 size);
};
}
