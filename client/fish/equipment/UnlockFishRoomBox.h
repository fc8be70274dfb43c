#pragma once

#include "Component.h"

namespace Rivu {
// Tells for a moment that a stronger cannon has unlocked a better room, and leads there.
class UnlockFishRoomBox : public Component {
public:
	// The room that this cannon opens, 0 for none.
	static int RoomOf(int weaponId);
	void Init(int paramId);
	void Go2Room();

	// The room's.
	Ref<Lettering> title;

private:
	int roomId = 0;
};
}
