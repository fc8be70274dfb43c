/*
 * Moves the player between the fish lobby and the slots hall, and shows the highest jackpot at the
 * lobby's entrance. The figure comes from SlotMachinesModel, which posts "login_finish" after each
 * new list, and the label is then worked out again.
 */
#include "LobbySwitchButtons.h"

#include "SlotMachinesModel.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/models/SlotsHallModel.h"
#include "client/slots/framework/SceneSlotsLoading.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/questions/MessageBox.h"

using namespace std;

namespace NS_SLOTS {
void SlotsFishEnter::GoToLobby()
{
	if(SlotsHallModel::isFishSyncing())
		return MessageBox::ShowText("string_resourceupdate");
	SlotsAudio::StopMusic();
	SceneLoading::LoadScene("lobby");
}

REFLECT(SlotsFishEnter, Component) { METHODS(OnBtnEnterFish); }
}

namespace Rivu {
void LobbySlotsEntrance::OnBtnEnterSlots() { NS_SLOTS::SceneSlotsLoading::LoadScene(NS_SLOTS::SceneSlotsLoading::HALL); }

void LobbySlotsEntrance::ShowHighestJackpot()
{
	// Machines that are not online do not count: grands of 500 and 900 online and 2000 still to
	// come show 900. If nothing above 0 is found, the label stays empty instead of showing a zero.
	int64_t highest = 0;
	for(const NS_SLOTS::SlotMachine &machine : NS_SLOTS::SlotMachinesModel::Inst().slot_machines()) {
		if(machine.IsOnline())
			highest = max(highest, machine.grand);
	}
	jackpot->text = highest ? Numbers::Format(highest) : "";
}

REFLECT(LobbySlotsEntrance, Component)
{
	FIELDS(jackpot);
	METHODS(OnBtnEnterSlots);
	ON_EVENT("login_finish", ShowHighestJackpot);
}
}
