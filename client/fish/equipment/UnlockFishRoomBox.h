#pragma once

#include "WindowBase.h"

namespace Rivu {
// Tells that a stronger cannon has unlocked a better room, and leads there.
class UnlockFishRoomBox : public WindowBase {
public:
	// The room that this cannon opens, 0 for none.
	static int RoomOf(int weaponId);
	// The best room that is open with this cannon.
	static int NewestRoom(int weaponId);
	void Init(int paramId);
	void Go2Room();
	void CloseBtnEvent();
	// A tap outside closes the box, but not in its first seconds. Also works without a close button.
	void OnBtnOutside();

	Ref<Node> closeBtn, times_300show, times_3000show, times_8000show;

private:
	int weaponId = 2114;
	const double openTime = Time::GameTime();
};
}
