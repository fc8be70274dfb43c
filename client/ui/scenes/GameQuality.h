#pragma once

#include "client/core/PerPlayer.h"
#include "engine/scene/Component.h"

namespace Rivu {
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
