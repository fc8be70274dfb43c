#pragma once

#include "Component.h"

namespace Rivu {
// The last slot of a column that is too short for its docks: a button that opens a drawer with the remaining docks.
class DockMore : public Component {
public:
	void OnFrame() override;
	void OnDestroy() override { ShowButtonsBehind(true); }
	void OnBtn() { SetOpen(!isOpen); }
	void OnBtnAside() { SetOpen(false); }

	// A slot in the drawer, created when missing.
	Ref<Node> SlotAt(int index);
	void SetCount(int count);

	Ref<Node> drawer, ground, aside, dot;

private:
	void SetOpen(bool on);
	void ShowButtonsBehind(bool on);
	// `inwards` is 1 or -1: the direction to the middle of the screen.
	void PlaceColumnAbove(int count);
	void PlaceRowBeside(int count, float inwards);
	void PlaceRowAcross(int count, float inwards);

	bool isOpen = false;
	std::vector<Ref<CanvasGroup>> hidden;
};
}
