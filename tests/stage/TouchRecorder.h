/*
 * All recorders append to one shared log, which thus tells the order of events across nodes.
 * Nothing here empties it.
 */
#pragma once

#include "engine/ui/Touch.h"

// Records the input events that it gets.
class TouchRecorder : public Component, public PressHooks, public ClickHook {
public:
	void OnPointerDown(const Pointer &p) override { Record("down", p); }
	void OnPointerUp(const Pointer &p) override { Record("up", p); }
	void OnPointerExit(const Pointer &p) override { Record("exit", p); }
	void OnPointerClick(const Pointer &p) override { Record("click", p); }

	static inline Text log;

private:
	// Finger 2 on node "a" gives "a2 down, "; finger 0 adds no number.
	void Record(const Text &what, const Pointer &p) { log += node->name + (p.finger ? std::to_string(p.finger) : "") + " " + what + ", "; }
};
