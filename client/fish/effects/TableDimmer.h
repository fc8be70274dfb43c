#pragma once

#include "Component.h"

namespace Rivu {
// Of a show on the stage: what is as wide as the table, and so goes on behind the buttons.
class TableScenery : public Component {
public:
	TableScenery() { leads = true; }
	void OnDraw(Painter &painter) override;
};

// On whatever darkens the water, or lights up all of it. Buttons shine on: what can be tapped never looks switched off.
class TableDimmer : public TableScenery {};
}
