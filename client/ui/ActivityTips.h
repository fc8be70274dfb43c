// A word on what a widget shows, for as long as a finger stays on it, or until the next press.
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
	void OnDisable() override;

	Text title, desc;
	// Otherwise it stays until the next press.
	bool autoHide = true;

protected:
	// What its box is told.
	virtual Args Word() const { return {node->WorldPos(), title, desc, autoHide}; }

private:
	bool isHeld = false;
};

// On a card that is a button itself: a tap tells what lies there, and buys nothing.
class TipsOnButton : public ActivityTipsPointer, public ClickHook {
public:
	void OnPointerClick(const Pointer &) override {}
};

// On one of many cells: a press opens its box, the next one closes it, wherever that is.
class ActivityMagicTipsPointer : public ActivityTipsPointer {
protected:
	Args Word() const override { return {node->WorldPos(), title, desc, true, node->Parent()->name + "/" + node->name, true}; }
};

// "activity_tips_show"
struct TipAsked {
	Vec3 at;
	Text title, desc;
	bool autoHide = true;
	// Of a cell that opens its box with a press.
	Text cell;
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

// The box of a window whose cells open it with a press.
class ActivityClickTips : public Component {
public:
	void OnFrame() override;
	void OnLateFrame() override;
	void OnEvtShow(Args args);

	Ref<Node> view;
	Ref<Lettering> title, desc;

private:
	// What has been pressed in this frame, and whose box is open.
	std::optional<TipAsked> asked;
	Text lastClickObjName;
};
}
