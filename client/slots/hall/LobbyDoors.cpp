/*
 * Switches between the slots hall and the fish lobby, each door by loading the other scene.
 */
#include "LobbyDoors.h"

#include "MessageBox.h"
#include "SceneSlotsLoading.h"
#include "SlotsAudio.h"
#include "SlotsHallModel.h"
#include "View.h"

namespace NS_SLOTS {
void SlotsFishEnter::Go()
{
	// While the fish content syncs, the player gets a message and stays, with the music still
	// playing.
	if(SlotsHallModel::isFishSyncing)
		return MessageBox::Tell("string_resourceupdate");
	SlotsAudio::StopMusic();
	SceneLoading::LoadScene("lobby", "lobby");
	SlotsAudio::PlayEffect("ui_click");
}

REFLECT(SlotsFishEnter, Component) { METHODS(OnBtnEnterFish); }
}

namespace Rivu {
void LobbySlotsEntrance::OnBtnEnterSlots() { NS_SLOTS::SceneSlotsLoading::LoadScene("slotsHall"); }

REFLECT(LobbySlotsEntrance, Component) { METHODS(OnBtnEnterSlots); }
}
