#include "FramePresenter.h"

#include "engine/scene/App.h"
#include "engine/ui/Touch.h"

using namespace std;

namespace Rivu {
FramePresenter::FramePresenter(Window *window) : window(window), scene(ActiveScene())
{
	Touch::SetShownFrame(&painter);
	App::SetDraw([this] { Present(); });
}

FramePresenter::~FramePresenter()
{
	Touch::SetShownFrame(nullptr);
	App::SetDraw(nullptr);
}

void FramePresenter::Choose(Frames wanted)
{
	frames = wanted;
	Touch::SetShownFrame(frames == SKIPPED ? nullptr : &painter);
}

void FramePresenter::Present()
{
	// The last frame of a loading scene stays a moment, as these scenes are often too short to see.
	constexpr float LOADING_SECONDS = 0.25f;
	const bool isNewScene = scene != ActiveScene();
	scene = ActiveScene();
	if(frames == SKIPPED)
		return;

	if(isNewScene && AreFramesShown())
		window->FadeOut(painter, Texts::Lower(scene).ends_with("loading") ? LOADING_SECONDS : 0);
	painter.Paint();
	if(AreFramesShown())
		window->Show(painter);
}
}
