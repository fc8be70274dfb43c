#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// The last slot of a column that is too short for its docks: a button that opens a drawer with the remaining docks.
class DockMore : public Component {
public:
	void OnFrame() override;
	void OnDestroy() override { ShowButtonsBehind(); }
	void OnBtn() { SetOpen(!isOpen); }
	void OnBtnOutside() { SetOpen(false); }

	// A slot in the drawer, created when missing.
	Ref<Node> SlotAt(int index);
	// Lays out `count` slots, where there is room for them.
	void LayOut(int count);

	// The docks' slots, on their panel.
	Ref<Node> drawer, panel;
	// An invisible button over the whole screen: a tap beside the drawer closes it.
	Ref<Node> outside;
	// The red dot on the button, for those of the docks in the closed drawer.
	Ref<Node> dot;
	// From one dock to the next.
	float slotSize = 92;
	// The width of a countdown below a dock, with room beside it.
	float columnWidth = 96;

private:
	void SetOpen(bool on);
	void HideButtonsBehind();
	void ShowButtonsBehind();
	void PlaceColumnAbove(int count, float inwards);
	// `inwards` is 1 or -1: the direction to the middle of the screen.
	void PlaceRowBeside(int count, float inwards);
	void PlaceRowAcross(int count, float inwards);

	bool isOpen = false;
	// Buttons behind the open drawer.
	std::vector<Ref<CanvasGroup>> hidden;
};
}
