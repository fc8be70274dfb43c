#pragma once

#include "engine/anim/Skeleton.h"

namespace NS_SLOTS {
// Plays the animations of skeletons.
struct SpineAniManager {
	// Replaces all animations of the skeleton. The callback is called once, at the first end of an animation.
	static void PlayAnim(Ref<Skeleton> skeleton, const Text &animName, Skeleton::Repeat repeat, Callback<void()> callback = nullptr);
};

// Plays an animation again and again, with a pause between.
class SpineAnimPauseEffect : public Component {
public:
	void OnStart() override;

	// The seconds between.
	float pTime = 2;
	Text animName = "animation";

private:
	void OnComplete(Text) { CallIn(&SpineAnimPauseEffect::PlaySpineAnimLoop, pTime); }
	void PlaySpineAnimLoop();
};

// Plays one animation, then loops another. The delay is in thirtieths of a second.
class SpineTwoAnimEffect : public Component {
public:
	void OnStart() override;

	Text animName1, animName2;
	float delayTime = 0;

private:
	void PlaySpineAnimOne();
};
}
