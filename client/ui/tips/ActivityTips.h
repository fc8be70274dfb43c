// Tooltips: a text on a widget's content, shown while a finger holds the widget, or until the next press.
#pragma once

#include "engine/ui/Touch.h"

namespace Rivu {
// A widget asks for its box.
struct TipRequest {
	static constexpr const char *EVENT = "activity_tips_show";
	Vec3 position;
	Text title, desc;
	bool autoHide = true;
	// Set by a cell that opens its box with a press.
	Text cell;
};

// Explains its widget in a box while the player presses it. The code that fills the widget also sets these texts.
class ActivityTipsPointer : public Component, public PressHooks {
public:
	// Describes an item of the bag or a currency.
	void DescribeItem(int itemId);
	void OnPointerDown(const Pointer &) override;
	void OnPointerUp(const Pointer &) override { EndHold(); }
	void OnDisable() override { EndHold(); }

	Text title, desc;
	// Whether the box closes with the release. Otherwise it stays until the next press.
	bool autoHide = true;

protected:
	virtual TipRequest Tip() const
	{
		return {.position = node->WorldPos(), .title = title, .desc = desc, .autoHide = autoHide, .cell = ""};
	}

private:
	void EndHold();

	bool isHeld = false;
};

// For a widget on a card that is a button itself: a tap on the widget explains the content and buys nothing.
class TipsOnButton : public ActivityTipsPointer, public ClickHook {
public:
	void OnPointerClick(const Pointer &) override {}
};

// For one of many cells: a press opens the cell's box, the next press anywhere closes it.
class ActivityMagicTipsPointer : public ActivityTipsPointer {
protected:
	TipRequest Tip() const override
	{
		TipRequest tip = ActivityTipsPointer::Tip();
		tip.autoHide = true;
		tip.cell = node->Parent()->name + "/" + node->name;
		return tip;
	}
};

// The one box that all widgets of a window share.
class ActivityTips : public Component {
public:
	void OnFrame() override;
	void OnEvtShow(const TipRequest &request);
	void OnEvtHide() { bg->SetActive(false); }

	Ref<Node> bg;
	Ref<LabelBase> title, desc;

private:
	// A box that stays until the next press. It opens a frame after the press that asks for it, which would close it otherwise.
	enum { CLOSED, OPENING, OPEN } stayingBox = CLOSED;
};

// The box of a window whose cells open it with a press.
class ActivityClickTips : public Component {
public:
	void OnFrame() override;
	void OnLateFrame() override;
	void OnEvtShow(const TipRequest &tip);

	Ref<Node> view;
	Ref<LabelBase> title, desc;

private:
	// The box that a press in this frame asks for.
	std::optional<TipRequest> request;
	// The cell whose box is open.
	Text lastClickObjName;
};
}
