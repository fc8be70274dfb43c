// A word on what a widget shows, for as long as a finger stays on it.
#pragma once

#include "Touch.h"

namespace Rivu {
// On the widget. Whoever fills that sets its texts, too.
class ActivityTipsPointer : public Component, public PressHooks {
public:
	// What a thing of the bag is, or a kind of money.
	void TellOf(int32_t itemId);
	void OnPointerDown(const Pointer &) override;
	void OnPointerUp(const Pointer &) override;

	Text title, desc;
	// Otherwise it stays until the next press.
	bool autoHide = true;
};

// The box of a window in which all its widgets tell.
class ActivityTips : public Component {
public:
	void OnFrame() override;
	void OnEvtShow(Args args);
	void OnEvtHide(Args) { bg->SetActive(false); }

	Ref<Node> bg;
	Ref<Lettering> title, desc;
	bool autoHide = true;
};
}
