#pragma once

#include "Skeleton.h"

namespace NS_SLOTS {
using namespace Engine;

struct SpineAniManager {
	// In place of all that the skeleton plays. The callback comes once, when something on it has ended.
	static void PlayAnim(Ref<Skeleton> skeleton, int trackIndex, const Text &animName, bool loop, Callback<void()> func = nullptr);
};

// Plays an animation again and again, with a pause between.
class SpineAnimPauseEffect : public Component {
public:
	void OnStart() override;

	float pTime = 2;
	Text animName = "animation";

private:
	void OnComplete(int, Text) { CallIn(&SpineAnimPauseEffect::PlaySpineAnimLoop, pTime); }
	void PlaySpineAnimLoop();
};

// Comes in with one animation and goes on with another. The delay counts thirtieths of a second.
class SpineTwoAnimEffect : public Component {
public:
	void OnStart() override;

	Text animName1, animName2;
	float delayTime = 0;

private:
	void PlaySpineAnimOne();
};
}
