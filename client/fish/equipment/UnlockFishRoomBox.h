#pragma once

#include "client/core/RoomKind.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// Tells that a stronger cannon has unlocked a better room, and leads there.
class UnlockFishRoomBox : public WindowBase {
public:
	// Waits until no show or boss is running. Of several rooms only the newest is announced.
	static void OpenFor(int weaponId);
	// Announces the room that this cannon opens.
	void Init(int weaponId);
	void Go2Room();
	void CloseBtnEvent();
	// A tap outside closes the box, but not in its first seconds. Also works without a close button.
	void OnBtnOutside();

	Ref<Node> closeBtn;
	// The announcement of each room, named after the multiple of its first cannon.
	Ref<Node> times_300show, times_3000show, times_8000show;

private:
	int roomId = RoomKind::CORAL_GARDEN;
	const double openTime = Time::GameTime();
};
}
