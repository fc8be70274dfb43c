#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
// A tournament among the players at the table. No server sends tournaments yet.
struct RoomMatch {
	static constexpr int NO_MATCH = -2;

	static void ReleaseRoomMatch();
	static bool HasBegun() { return matchState > 0; }
	// Minutes and seconds; hours are shown as minutes, too. All countdowns at the table write the time like this.
	static Text FormatTime(int secondsLeft);

	// Above 0 once the tournament has begun.
	static inline PerPlayer<int> matchState = NO_MATCH;
	// Its row in ct_timematch, which names the fish that count.
	static inline PerPlayer<int> matchConfigId = 0;
	static inline PerPlayer<bool> isInRoomMatch = false;
	static inline PerPlayer<Text> matchId;
};

// The countdown in the middle of the table.
class RoomMatchCount : public Component {
public:
	void ShowCountDown(int seconds);

	Ref<Animator> animator;
	Ref<LabelBase> text;

private:
	void CountDown();

	int secondsLeft = 0;
};
}
