#pragma once

#include "Component.h"
#include "PerPlayer.h"

namespace Rivu {
// A tournament among those at the table. There is none while its state is below 0.
struct RoomMatch {
	static void ReleaseRoomMatch();
	// Minutes and seconds, and more than an hour in minutes, too.
	static Text FormatTime(int leftTime);

	static inline PerPlayer<int> matchState = -2;
	static inline PerPlayer<bool> isInRoomMatch = false;
	static inline PerPlayer<int> matchConfigId = 0;
	static inline PerPlayer<Text> matchId;
};

// A number that counts down in the middle of the table.
class RoomMatchCount : public Component {
public:
	void ShowCountDown(int t);

	Ref<Animator> animator;
	Ref<Lettering> text;

private:
	void Count();

	int left = 0;
};
}
