/*
 * Measures the frame rate over two spans of time, which start empty again after idling.
 */
#include "FPS.h"

#include "client/View.h"

namespace Rivu {
// Drops at most one old frame for each new one.
void FPS::RecentFrames::Add(float frameSeconds)
{
	// With frames of 0.02 s, the short window settles at about 50 frames, a rate of 50.
	if(sum >= seconds && !frames.empty()) {
		sum -= frames.front();
		frames.pop_front();
	}
	frames.push_back(frameSeconds);
	sum += frameSeconds;
}

void FPS::OnDraw(Painter &)
{
	if(isIdle) {
		lastSecond = {SHORT_WINDOW_SECONDS};
		lastHalfMinute = {LONG_WINDOW_SECONDS};
		fps1 = fps2 = FULL_RATE;
		return;
	}

	lastSecond.Add(Time::WholeFrameTime());
	lastHalfMinute.Add(Time::WholeFrameTime());
	fps1 = lastSecond.Rate();
	fps2 = lastHalfMinute.Rate();
}

REFLECT(FPS, Component) {}
}
