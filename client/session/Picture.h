// Paints the game after each frame, and shows it in the window.
#pragma once

#include "Painter.h"
#include "Window.h"

namespace Rivu {
class Picture {
public:
	// Without a window, the painter still creates the frame's drawing data.
	explicit Picture(Window *window);
	~Picture() { SetPainting(false); }
	Picture(const Picture &) = delete;

	void SetPainting(bool on);

	Painter painter;
	Window *window;
	// Whether frames are also sent to the graphics card.
	bool isShown = true;
};
}
