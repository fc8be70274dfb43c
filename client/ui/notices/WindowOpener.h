#pragma once

#include "engine/scene/Time.h"

namespace Rivu {
// Knows who has opened the window on the screen.
class WindowOpener {
public:
	// Call this in every frame.
	void Watch(bool isWindowOpen);
	// A window that the player had open before stays the player's.
	void MarkNotice();
	// When the player last pressed anything, in game time.
	double LastPressTime() const { return lastPressTime; }
	// Whether a window that the player had opened is on the screen, or was a moment ago: no other opens by itself then.
	bool WasPlayerJustNow() const;

private:
	// GAME: neither a notice nor a tap of the player.
	enum { NOBODY, NOTICE, PLAYER, GAME } opener = NOBODY;
	double lastPressTime = Time::NEVER;
	double lastPlayerWindowTime = Time::NEVER;
};
}
