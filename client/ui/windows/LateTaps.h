// A tap may be meant for what was on the screen a moment ago. So buttons are locked for LOCK_SECONDS:
// - in a window that opens by itself, or right after another has closed,
// - below a window that has closed by itself, and for less time below any other. A press outside of the closed window's buttons ends this
//   lock.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class ButtonLock;

class LateTaps {
public:
	static constexpr float LOCK_SECONDS = 0.5f;
	// Locks all buttons on that node and below it for these seconds.
	static void LockButtons(Ref<Node> part, float seconds = LOCK_SECONDS);
	// Whether a press there may be meant for a button of a view that has just closed.
	static bool IsForClosedView(Vec2 pixel);

	// The layer of windows tells what happens there: a new scene begins, the player presses anything, a window opens or closes.
	static void BeginScene(Ref<Node> newScreen);
	static void OnPress() { lastPressTime = Time::GameTime(); }
	static void OnOpened(Ref<Node> window);
	static void OnClosed(const Node &window);

private:
	static Ref<ButtonLock> ScreenLock();

	// All that lies below the windows, and they themselves.
	static inline Ref<Node> screen;
	static inline double lastCloseTime = Time::NEVER, lastPressTime = Time::NEVER;
};

// Marks a view in which a tap only speeds up an animation: the view takes taps from the beginning.
class SkippableByTaps : public Component {};
}
