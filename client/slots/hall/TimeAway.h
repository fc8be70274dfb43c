#pragma once

#include "engine/scene/Time.h"

namespace NS_SLOTS {
// Measures how long the player is away from the game.
class TimeAway {
public:
	// Called when a button sends the player away, and again when the game goes to the background.
	void Begin() { leaveTime = Time::RealTime(); }
	bool IsOn() const { return leaveTime.has_value(); }

	// Ends the measurement. True if there was time to do something there.
	bool End()
	{
		constexpr double MIN_SECONDS = 5;
		return Time::RealTime() - *std::exchange(leaveTime, std::nullopt) >= MIN_SECONDS;
	}

private:
	// When the player went, in real time; none while nothing is measured.
	std::optional<double> leaveTime;
};
}
