#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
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
