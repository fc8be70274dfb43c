#pragma once

#include "engine/render/ScenePainter.h"
#include "engine/render/Window.h"

namespace Rivu {
// Paints the game after each frame, and shows it in the window. There is one at a time.
class FramePresenter {
public:
	// Without a window, frames are only painted.
	explicit FramePresenter(Window *window);
	~FramePresenter();
	FramePresenter(const FramePresenter &) = delete;

	void ShowFrames() { Choose(SHOWN); }
	// Creates the drawing data of each frame, and tells touches what they hit, but sends nothing to the graphics card.
	void PaintFrames() { Choose(PAINTED); }
	// Only the game goes on.
	void SkipFrames() { Choose(SKIPPED); }

	ScenePainter painter;
	Window *const window;

protected:
	bool AreFramesShown() const { return window && frames == SHOWN; }

private:
	enum Frames { SKIPPED, PAINTED, SHOWN };
	void Choose(Frames wanted);
	void Present();

	Frames frames = SHOWN;
	// The scene of the last frame.
	Text scene;
};
}
