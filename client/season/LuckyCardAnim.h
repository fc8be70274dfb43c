#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Plays the animation of a card or a chest, and raises an event at its end. The clips call the methods.
class LuckyCardAnim : public Component {
public:
	void playAnimator(const Text &state);

	// "<state>_play_over"
	void onAnimationPlayOver();
	void playOverStateOne();
	void playOverStateTwo();
	void playOverStateThree();
	void flipToFaceOver();
	void flipToBackOver();

	int cardIndex = 0;

private:
	Text animationOverName;
};
}
