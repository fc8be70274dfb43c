#pragma once

#include "engine/scene/Time.h"

namespace NS_SLOTS {
// Measures how long the player is away from the game.
class TimeAway {
public:
	// A button sends the player away.
	void Begin() { leaveTime = Time::RealTime(); }
	bool IsOn() const { return leaveTime.has_value(); }

	// What the player's return ends. LONG: there was time to do something.
	enum Visit { NONE, SHORT, LONG };

	// The game goes to the background, from when on the time counts, or comes back from there.
	Visit OnAppPause(bool isAway)
	{
		constexpr double MIN_SECONDS = 5;
		if(!leaveTime)
			return NONE;
		if(isAway) {
			Begin();
			return NONE;
		}
		const double seconds = Time::RealTime() - *leaveTime;
		leaveTime.reset();
		return seconds < MIN_SECONDS ? SHORT : LONG;
	}

private:
	// When the player went, in real time; none while nothing is measured.
	std::optional<double> leaveTime;
};
}
