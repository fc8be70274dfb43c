#pragma once

#include "WindowBase.h"

namespace Rivu {
// Tells that a stronger cannon has unlocked a better room, and leads there.
class UnlockFishRoomBox : public WindowBase {
public:
	// The room that this cannon opens, 0 for none.
	static int RoomOf(int weaponId);
	// The last one that is open with it.
	static int NewestRoom(int weaponId);
	void Init(int paramId);
	void Go2Room();
	void CloseBtnEvent();
	// As the cross does, also where there is none, once it has been there for some seconds.
	void OnBtnOutside();

	Ref<Node> closeBtn, times_300show, times_3000show, times_8000show;

private:
	int weaponId = 2114;
	const double opened = Time::GameTime();
};
}
