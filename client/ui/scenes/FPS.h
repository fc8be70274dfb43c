#pragma once

#include "client/core/Owned.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Frames a second, over the last second and over the last half minute.
class FPS : public Component {
public:
	void OnDraw(Painter &) override;
	static constexpr float FULL_RATE = 60;
	// Full until the first measurement.
	static inline Owned<float, FPS> fps1 = FULL_RATE, fps2 = FULL_RATE;
	// The game draws fewer frames on purpose while the player is idle: these say nothing about the device. The program's main
	// loop tells this.
	static void SetIdle(bool on) { isIdle = on; }

private:
	static inline bool isIdle = false;
	static constexpr float SHORT_WINDOW_SECONDS = 1, LONG_WINDOW_SECONDS = 30;

	// The frames of the last `seconds`.
	struct RecentFrames {
		float seconds;
		// The durations of the frames in seconds, and their sum.
		std::deque<float> frames = {};
		float sum = 0;
		void Add(float frameSeconds);
		float Rate() const { return sum > 0 ? float(frames.size()) / sum : FULL_RATE; }
	};
	RecentFrames lastSecond{SHORT_WINDOW_SECONDS}, lastHalfMinute{LONG_WINDOW_SECONDS};
};
}
