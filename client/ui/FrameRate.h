// Small things that go by the clock: views that come late or again and again, and how fast frames go by.
#pragma once

#include "Component.h"

namespace Rivu {
// Shows its node only after a while.
class Delay : public Component {
public:
	void OnStart() override;
	float delayTime = 1;

private:
	void DelayFunc() { node->SetActive(true); }
};

// Leaves copies of its node that live for a moment.
class Repeat : public Component {
public:
	void OnStart() override;

	// Begins with a copy of the hidden node, which stays hidden.
	bool RepeatForever = false;
	int32_t RepeatTime = 4;
	float InvokeTime = 1, StartDelayTime = 0, DestoryTime = 1;

private:
	void RepeatFunc();
	void RepeatForeverFunc();
	void Copy();

	int32_t repatCounter = 0;
};

// Frames a second, over the last second and over the last half minute.
class FPS : public Component {
public:
	void OnFrame() override;
	static inline float fps1 = 0, fps2 = 0;
	// Few pictures are drawn on purpose, since nobody looks: that tells nothing of the device.
	static inline bool isAtRest = false;

private:
	struct Window {
		float length, sum = 0;
		std::deque<float> frames = {};
		void Add(float seconds);
	};
	Window window1{1}, window2{30};
};

// Draws less where the device can't follow, and tells the player.
class GameQuality : public Component {
public:
	void OnStart() override { CallEvery(&GameQuality::CheckFPS, 18, 18); }
	void CheckFPS();

private:
	void ShowSetting();
};
}
