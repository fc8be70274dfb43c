#pragma once

#include "engine/render/Painter.h"
#include "engine/render/Window.h"

namespace Rivu {
// Paints the game after each frame, and shows it in the window.
class FramePresenter {
public:
	// Without a window, the painter still creates the frame's drawing data.
	explicit FramePresenter(Window *window);
	~FramePresenter() { SetPainting(false); }
	FramePresenter(const FramePresenter &) = delete;

	void SetPainting(bool on);

	Painter painter;
	Window *window;
	// Whether frames are also sent to the graphics card.
	bool isShown = true;
};
}
