// The doors between the fish lobby and the slots hall.
#pragma once

#include "Component.h"

namespace NS_SLOTS {
class SlotsFishEnter : public Component {
public:
	void OnBtnEnterFish() { Go(); }
	static void Go();
};
}

namespace Rivu {
class LobbySlotsEntrance : public Component {
public:
	void OnBtnEnterSlots();
};
}
