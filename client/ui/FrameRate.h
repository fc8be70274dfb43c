// How smoothly the game runs, and the graphics quality that follows from it.
#pragma once

#include "client/core/PerPlayer.h"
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
	struct Window {
		float seconds;
		// The last frames' durations in seconds.
		std::deque<float> frames = {};
		// The sum of `frames`.
		float sum = 0;
		void Add(float frameSeconds);
	};
	Window lastSecond{SHORT_WINDOW_SECONDS}, lastHalfMinute{LONG_WINDOW_SECONDS};
};

// Lowers the graphics quality on a slow device, and tells the player on the next visit to the lobby.
class GameQuality : public Component {
public:
	// The levels of both settings.
	enum Level { LOW, MEDIUM, HIGH };
	// The settings with the levels that the player or this class has chosen.
	static constexpr const char *QUALITY_SETTING = "quality_level";
	static constexpr const char *FRAME_RATE_SETTING = "fps_level";

	// How smoothly the game moves from now on. Only tables follow the setting.
	static void UseFrameRate(Level level);

	void OnStart() override { CallEvery(&GameQuality::CheckFPS, CHECK_SECONDS); }
	void CheckFPS();

	// Whether the player has yet to be told, in the lobby: true once.
	static bool TakeQualityLowered() { return std::exchange<bool>(isQualityLowered, false); }

private:
	static constexpr float CHECK_SECONDS = 18;
	static inline PerPlayer<bool> isQualityLowered = false;
};
}
