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
		// A way between two scenes is mostly over before anybody has seen it.
		if(exchange(scene, ActiveScene()) != scene && window && isShown)
			window->FadeOut(painter, Texts::Lower(scene).ends_with("loading") ? 0.25f : 0);
		painter.Paint();
		if(window && isShown)
			window->Show(painter);
	});
}
}
