#pragma once

namespace Rivu {
// The occasion of a reward.
enum class Occasion {
	// A tap of the player.
	ANSWER,
	// A tap of the player that has brought a small reward.
	SMALL_ANSWER,
	// Nothing that the player has just done.
	UNASKED,
	PURCHASE
};

// How the window of a reward behaves.
struct WindowBehaviour {
	// Lies as a small card above a screen that the player goes on using. Other windows darken it.
	bool isCard = false;
	// The window shows a button, and counts this time down before the reward is collected by itself.
	int countdownSeconds = 0;
	// Without a countdown: the time to read, and how much longer it is with each thing.
	float readingSeconds = 0, secondsPerThing = 0;
	// Whether a tap beside the window collects the reward.
	bool takesTapBeside = true;
};

constexpr WindowBehaviour BehaviourOn(Occasion occasion)
{
	switch(occasion) {
		case Occasion::ANSWER: return {.readingSeconds = 2.8f, .secondsPerThing = 0.25f};
		case Occasion::SMALL_ANSWER: return {.isCard = true, .readingSeconds = 1.6f, .secondsPerThing = 0.1f};
		case Occasion::UNASKED: return {.countdownSeconds = 6, .takesTapBeside = false};
		case Occasion::PURCHASE: return {.countdownSeconds = 10};
	}
	return {};
}
}
