// Events of fingers and the mouse, whose left button counts as finger 0. A component derives from the hooks that it needs, and then gets
// the events of every finger on its node, and on nodes below that have no such hooks themselves.
#pragma once

#include "engine/core/Vec.h"

namespace Engine {
struct Pointer {
	int finger;
	// The place in pixels from the lower left corner.
	Vec2 pos;
	Vec2 pressPos;
	bool isDragging;
};

// The node that gets the press also gets the release, wherever the finger is by then.
class PressHooks {
public:
	virtual void OnPointerDown(const Pointer &) {}
	virtual void OnPointerUp(const Pointer &) {}
	// The finger has left the node, or has begun to drag another one.
	virtual void OnPointerExit(const Pointer &) {}
};

// Pressed and released on the same node, without a drag between.
class ClickHook {
public:
	virtual void OnPointerClick(const Pointer &) = 0;
	// Whether an accidental tap would cost the player something. Such a button may have appeared under a finger that was tapping
	// something else: it takes no tap until the finger has paused for a second.
	virtual bool Costs() const { return false; }
};

class DragHooks {
public:
	// A finger came down on something that it may drag. True takes the finger at once: this stops
	// a list that still scrolls, and clicks nothing on it.
	virtual bool OnGrab(const Pointer &) { return false; }
	// Whether a drag in this direction moves the component. Otherwise the next one above may take it.
	virtual bool Follows(Vec2) const { return true; }
	virtual void OnBeginDrag(const Pointer &) {}
	virtual void OnDrag(const Pointer &) {}
	virtual void OnEndDrag(const Pointer &) {}
};

// The mouse wheel, in notches to the right and away from the player. False when the component cannot scroll that way:
// then the next one above may.
class WheelHook {
public:
	virtual bool OnWheel(Vec2 by) = 0;
};
}
