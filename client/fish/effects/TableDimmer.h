#pragma once

#include "Component.h"

namespace Rivu {
// On whatever darkens the water, or lights up all of it. Buttons shine on: what can be tapped never looks switched off.
class TableDimmer : public Component {
public:
	TableDimmer() { leads = true; }
	// All over the table, beside the stage, too.
	void OnDraw(Painter &painter) override;
};
}
