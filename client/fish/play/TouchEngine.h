// Fingers on the table itself, for all who want them: the trigger, skills that aim, panels that close.
#pragma once

#include "Touch.h"

namespace Rivu {
// One who wants them. Points are those of the screen, from its middle.
class TouchListener : public Shared {
public:
	using Callback1 = Callback<bool(Vec2)>;
	using Callback2 = Callback<void(Vec2)>;

	bool enable = true;
	// Whether it follows the finger that is down: its own answer to the press.
	bool pass = false;
	// Older ones hear nothing of presses and moves that came here.
	bool swallow = false;
	// What its touches close. Whatever else is pressed closes it, too, so that no two panels lie on each other.
	Ref<Node> panel;
	Callback1 onTouchBegin;
	Callback2 onTouchMove, onTouchEnd, onClick;

	void OnTouchBegin(Vec2 pt);
	void OnTouchMove(Vec2 pt);
	void OnTouchEnd(Vec2 pt);
	void OnClick(Vec2 pt);
};

class TouchEngine : public Component, public PressHooks, public ClickHook {
public:
	// The newest one is asked first. What is removed hears no more, also during a call.
	static void Add(Obj<TouchListener> listener);
	static void Remove(Obj<TouchListener> listener);
	// Whether it belongs to a panel that the next press elsewhere closes.
	static bool IsOnPanel(Ref<Node> part);
	static bool IsPanelOpen();
	// Whether a window lies over that point of the table; its middle, if none is given.
	static bool IsCovered(Vec2 pt = {});

	// For one who could not take the finger that is still down.
	void AskAgain(TouchListener &listener) const;

	bool TakesTouches(Rect &) const override { return true; }
	void OnPointerDown(const Pointer &pointer) override;
	void OnPointerUp(const Pointer &pointer) override;
	void OnPointerClick(const Pointer &pointer) override;
	void OnFrame() override;

private:
	static List<Obj<TouchListener>> &Listeners() { return Service<List<Obj<TouchListener>>>(); }
	void End();
	void LeavePanels(Ref<Node> pressed);

	bool isDown = false;
	// Those on the table; the first one is followed.
	std::vector<int> fingers;
	Vec2 lastPt;
};
}
