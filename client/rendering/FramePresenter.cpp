#include "FramePresenter.h"

#include "engine/scene/App.h"
#include "engine/ui/Touch.h"

using namespace std;

namespace Rivu {
FramePresenter::FramePresenter(Window *window) : window(window) { SetPainting(true); }

void FramePresenter::SetPainting(bool on)
{
	Touch::SetPicture(on ? &painter : nullptr);
	if(!on)
		return App::SetDraw(nullptr);

	App::SetDraw([this, scene = ActiveScene()]() mutable {
		// The last frame of a loading scene stays a moment, as these scenes are often too short to see.
		constexpr float LOADING_SECONDS = 0.25f;
		const bool isNewScene = scene != ActiveScene();
		scene = ActiveScene();
		if(isNewScene && window && isShown)
			window->FadeOut(painter, Texts::Lower(scene).ends_with("loading") ? LOADING_SECONDS : 0);

		painter.Paint();
		if(window && isShown)
			window->Show(painter);
	});
}
}
