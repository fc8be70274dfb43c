#pragma once

#include "engine/core/Clock.h"

namespace NS_SLOTS {
// Measures how long the player is away from the game, by the device's clock: a phone runs no frames meanwhile.
class TimeAway {
public:
	// A button sends the player away.
	void Begin() { leaveMillis = Clock::UnixMillis(); }
	bool IsOn() const { return leaveMillis.has_value(); }

	// What the player's return ends. LONG: there was time to do something.
	enum Visit { NONE, SHORT, LONG };

	// The game goes to the background, from when on the time counts, or comes back from there.
	Visit OnAppPause(bool isAway)
	{
		constexpr int64_t MIN_MILLIS = 5000;
		if(!leaveMillis)
			return NONE;
		if(isAway) {
			Begin();
			return NONE;
		}
		const int64_t millis = Clock::UnixMillis() - *leaveMillis;
		leaveMillis.reset();
		return millis < MIN_MILLIS ? SHORT : LONG;
	}

private:
	// When the player went; none while nothing is measured.
	std::optional<int64_t> leaveMillis;
};
}
