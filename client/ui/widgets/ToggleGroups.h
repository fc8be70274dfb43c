// Groups of toggles that style the labels of the chosen one and of the others.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Styles the toggles below its node. Each has a text at "Background/Text".
class UIToggleGroup : public Component {
public:
	// Switches on each toggle in turn, so that all get their style. The last one stays on; the owner then selects one.
	void Refresh();

	Color normal, select;
	// 0 keeps the font size.
	int normalFontSize = 0, selectFontSize = 0;

private:
	void OnChanged(bool) { ShowStyles(); }
	void ShowStyles();
};

// Gives the chosen toggle another font, for labels named "Text" right below each toggle.
class UIToggleGroupFnt : public Component {
public:
	void Refresh();

	Text normal, select;

private:
	void OnChanged(bool) { ShowStyles(); }
	void ShowStyles();
};
}
