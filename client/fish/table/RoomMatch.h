#pragma once

#include "Component.h"
#include "OnePlayer.h"

namespace Rivu {
// A tournament among those at the table. There is none while its state is below 0.
struct RoomMatch {
	static void ReleaseRoomMatch();
	// Minutes and seconds, and more than an hour in minutes, too.
	static Text FormatTime(int leftTime);

	static inline OnePlayer<int> matchState = -2;
	static inline OnePlayer<bool> isInRoomMatch = false;
	static inline OnePlayer<int> matchConfigId = 0;
	static inline OnePlayer<Text> matchId;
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
