#pragma once

#include "Component.h"

namespace Rivu {
// How the countdowns at the table write the time.
struct RoomMatch {
	// Minutes and seconds; hours are shown as minutes, too.
	static Text FormatTime(int secondsLeft);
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
