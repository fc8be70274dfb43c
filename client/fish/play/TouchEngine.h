// Touches on the table itself, for several listeners: the trigger, skills with an aim, panels that close.
#pragma once

#include "engine/ui/Touch.h"

namespace Rivu {
// A receiver of touches. Points are relative to the middle of the screen.
class TouchListener : public Shared {
public:
	using Callback1 = Callback<bool(Vec2)>;
	using Callback2 = Callback<void(Vec2)>;

	struct Panel {
		Ref<Node> node;
		Callback<bool()> isOpen;
		Callback<void()> close;
	};

	void OnTouchBegin(Vec2 point);
	void OnTouchMove(Vec2 point);
	void OnTouchEnd(Vec2 point);
	void OnClick(Vec2 point);
	// Ignores touches from now on, and lets go of the one under way.
	void SwitchOff() { enable = pass = false; }
	bool IsPanelOpen() const { return enable && panel && panel->isOpen(); }

	// Whoever has made the listener switches it off and on.
	bool enable = true;
	// Older listeners do not receive the presses and moves.
	bool swallow = false;
	// Any press outside of this panel closes it, so that no two panels overlap.
	std::optional<Panel> panel;
	Callback1 onTouchBegin;
	Callback2 onTouchMove, onTouchEnd, onClick;

private:
	// Result of `onTouchBegin`: whether the listener follows this touch.
	bool pass = false;
};

// Receives all touches on the table, and passes them on to the listeners.
class TouchEngine : public Component, public PressHooks, public ClickHook {
public:
	// The newest listener is called first. Listeners can be removed during a call.
	static void Add(Obj<TouchListener> listener);
	static void Remove(Obj<TouchListener> listener);
	// Closes the panel at any press outside of it, until the listener is removed.
	static Obj<TouchListener> AddPanel(const TouchListener::Panel &panel);
	// Whether the node belongs to a panel that the next press elsewhere closes.
	static bool IsOnPanel(Ref<Node> part);
	static bool IsPanelOpen();
	// Whether a window covers that point of the table, by default its middle.
	static bool IsCovered(Vec2 point = {});

	// Offers the current touch to a listener that could not accept it.
	void OfferAgain(TouchListener &listener) const;

	bool TakesTouches() const override { return true; }
	void OnPointerDown(const Pointer &pointer) override;
	void OnPointerUp(const Pointer &pointer) override;
	void OnPointerClick(const Pointer &pointer) override;
	void OnFrame() override;

private:
	static SharedList<Obj<TouchListener>> &Listeners();
	// Offers the touch to the listeners, until one swallows it.
	void Offer(void (TouchListener::*touch)(Vec2)) const;
	void EndTouch();
	// Closes the open panels of which that node is no part.
	void ClosePanelsOutside(Ref<Node> pressed);

	bool isDown = false;
	// The fingers on the table. The cannon follows the first one.
	std::vector<int> fingers;
	Vec2 lastPoint;
};
}
