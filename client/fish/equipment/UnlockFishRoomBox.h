#pragma once

#include "CannonId.h"
#include "WindowBase.h"

namespace Rivu {
// Tells that a stronger cannon has unlocked a better room, and leads there.
class UnlockFishRoomBox : public WindowBase {
public:
	// The room that this cannon opens; none if it is open already with the one before.
	static std::optional<int> RoomUnlockedBy(int weaponId);
	// The best room that players with this cannon have unlocked.
	static std::optional<int> NewestRoom(int weaponId);
	void Init(int paramId);
	void Go2Room();
	void CloseBtnEvent();
	// A tap outside closes the box, but not in its first seconds. Also works without a close button.
	void OnBtnOutside();

	Ref<Node> closeBtn;
	// The announcement of each room, named after the multiple of its first cannon.
	Ref<Node> times_300show, times_3000show, times_8000show;

private:
	// The first cannon that unlocks a room.
	static constexpr int CORAL_GARDEN_CANNON = CannonId::X300;

	// The cannon that has unlocked the shown room.
	int weaponId = CORAL_GARDEN_CANNON;
	const double openTime = Time::GameTime();
};
}
