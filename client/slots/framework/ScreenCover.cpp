/*
 * Holds back one callback while a window covers the screen, and runs it when that same window
 * ends.
 */
#include "ScreenCover.h"

using namespace std;

namespace NS_SLOTS {
void ScreenCover::Begin(Ref<Node> window) { cover.window = window; }

void ScreenCover::End(Ref<Node> window)
{
	if(cover.window != window)
		return;
	// Emptied before the callback runs, so a Begin or ShowAfter inside it is kept.
	const Cover opened = exchange<Cover>(cover, {});
	if(opened.waiting)
		opened.waiting();
}

void ScreenCover::Forget() { cover.waiting = nullptr; }

void ScreenCover::ShowAfter(function<void()> show)
{
	// A later callback replaces one that still waits.
	if(cover.window)
		cover.waiting = std::move(show);
	else
		show();
}
}
