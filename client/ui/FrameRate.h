#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
// Frames a second, over the last second and over the last half minute.
class FPS : public Component {
public:
	void OnDraw(Painter &) override;
	static constexpr float FULL = 60;
	// As long as nothing was measured, nothing is wrong.
	static inline float fps1 = FULL, fps2 = FULL;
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

// Draws less where the device can't follow, and tells the player when he is back in the lobby.
class GameQuality : public Component {
public:
	void OnStart() override { CallEvery(&GameQuality::CheckFPS, 18, 18); }
	void CheckFPS();

	static inline PerPlayer<bool> isToldInLobby = false;
};
}
