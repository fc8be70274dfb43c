// The buttons that lead from the fish lobby to the slots hall, and back.
#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Leads from the slots hall to the fish lobby.
class SlotsFishEnter : public Component {
public:
	void OnBtnEnterFish() { GoToLobby(); }
	static void GoToLobby();
};
}

namespace Rivu {
// Shows the highest jackpot of all machines.
class LobbySlotsEntrance : public Component {
public:
	void OnStart() override { ShowHighestJackpot(); }
	void ShowHighestJackpot();
	void OnBtnEnterSlots();

	Ref<Label> jackpot;
};
}
