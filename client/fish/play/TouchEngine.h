// Touches on the table itself, for several listeners: the trigger, skills with an aim, panels that close.
#pragma once

#include "engine/ui/Touch.h"

namespace Rivu {
// A receiver of touches. Points are relative to the middle of the screen.
class TouchListener : public Shared {
public:
	using Callback1 = Callback<bool(Vec2)>;
	using Callback2 = Callback<void(Vec2)>;

	void OnTouchBegin(Vec2 point);
	void OnTouchMove(Vec2 point);
	void OnTouchEnd(Vec2 point);
	void OnClick(Vec2 point);

	bool enable = true;
	// Result of `onTouchBegin`: whether the listener follows this touch.
	bool pass = false;
	// Older listeners do not receive the presses and moves.
	bool swallow = false;
	// The panel that a touch on the table closes. Any press outside of the panel closes it, too, so that no two panels overlap.
	Ref<Node> panel;
	Callback<void()> closePanel;
	Callback1 onTouchBegin;
	Callback2 onTouchMove, onTouchEnd, onClick;
};

// Receives all touches on the table, and passes them on to the listeners.
class TouchEngine : public Component, public PressHooks, public ClickHook {
public:
	// The newest listener is called first. Listeners can be removed during a call.
	static void Add(Obj<TouchListener> listener);
	static void Remove(Obj<TouchListener> listener);
	// Adds a listener for a panel, which a touch on the table closes. It is switched off until the panel opens.
	static Obj<TouchListener> AddForPanel(Ref<Node> panel, const Callback<void()> &closePanel);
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
	static List<Obj<TouchListener>> &Listeners();
	// Offers the touch to the listeners, until one swallows it.
	void Offer(void (TouchListener::*touch)(Vec2)) const;
	void EndTouch();
	// Closes the open panels of which that node is no part.
	void ClosePanelsOutside(Ref<Node> pressed);

	bool isDown = false;
	// The fingers on the table. The cannon follows the first one.
	std::vector<int> fingers;
	Vec2 lastPt;
};
}
