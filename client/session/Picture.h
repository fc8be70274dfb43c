// Paints the game after each frame, and shows it in the window.
#pragma once

#include "Painter.h"
#include "Window.h"

namespace Rivu {
class Picture {
public:
	// Without a window the picture is there all the same, as what the graphics card would get.
	explicit Picture(Window *window);
	~Picture() { SetPainting(false); }
	Picture(const Picture &) = delete;

	// Whether pictures are made at all.
	void SetPainting(bool on);

	Painter painter;
	Window *window;
	// Whether the graphics card has work, too.
	bool isShown = true;
};
}
