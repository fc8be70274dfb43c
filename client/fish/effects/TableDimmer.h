#pragma once

#include "client/fish/places/LiveRefs.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A part of a show that is as wide as the table and continues behind the buttons.
class TableScenery : public Component {
public:
	TableScenery() { drawingRole = DrawingRole::LEADS; }
	void OnDraw(Painter &painter) override;
};

// Darkens or lights up the whole table.
class TableDimmer : public TableScenery {};

// A night over the table, in which a prize is alone, or the land of a boss: what makes way for the player's own show does so for this, too,
// until it fades.
class TableBlackout : public Component {
public:
	static bool IsShown();
	void OnCreate() override { blackouts.Add(this); }

private:
	static inline LiveRefs<TableBlackout> blackouts;
};
}
