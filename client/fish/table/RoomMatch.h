#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
// A tournament among the players at the table.
struct RoomMatch {
	static void ReleaseRoomMatch();
	static bool HasBegun() { return matchState > 0; }
	// Minutes and seconds; hours are shown as minutes, too.
	static Text FormatTime(int leftTime);

	static inline PerPlayer<int> matchConfigId = 0;

private:
	static constexpr int NO_MATCH = -2;

	// Above 0 once the tournament has begun.
	static inline PerPlayer<int> matchState = NO_MATCH;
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

	int left = 0;
};
}
