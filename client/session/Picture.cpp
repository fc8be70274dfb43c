#include "Picture.h"

#include "App.h"
#include "Touch.h"

using namespace std;

namespace Rivu {
Picture::Picture(Window *window) : window(window) { SetPainting(true); }

void Picture::SetPainting(bool on)
{
	Touch::SetPicture(on ? &painter : nullptr);
	if(!on)
		return App::SetDraw(nullptr);
	App::SetDraw([this, scene = ActiveScene()]() mutable {
		// The last frame of a loading scene stays a moment, as these scenes are often too short to see.
		const bool isNewScene = exchange(scene, ActiveScene()) != scene;
		if(isNewScene && window && isShown)
			window->FadeOut(painter, Texts::Lower(scene).ends_with("loading") ? 0.25f : 0);
		painter.Paint();
		if(window && isShown)
			window->Show(painter);
	});
}
}
