/*
 * Leads to the hall or a machine by way of a loading scene. LoadScene stores the target and
 * changes the scene; OnStart then reads the target to pick the loading page.
 */
#include "SceneSlotsLoading.h"

#include "SlotsModel.h"
#include "client/View.h"
#include "client/sound/SlotsAudio.h"

namespace NS_SLOTS {
void SceneSlotsLoading::LoadScene(const Text &target)
{
	// Stored before the scene changes, because OnStart depends on it.
	enterSlotsGame = target;
	::LoadScene(SCENE_SLOTS_LOADING);
	SlotsAudio::StopMusic();
	Audio::StopMusic();
}

void SceneSlotsLoading::EnterMachine(const Text &folderName, int gameId, std::optional<int64_t> highestBet)
{
	SlotsModel::Inst().Reset();
	SlotsModel::Inst().LimitBets(highestBet);
	// Chosen before LoadScene, whose target is the machine's name.
	Slots::ChooseMachine(folderName, gameId);
	LoadScene(Slots::LowerName());
}

void SceneSlotsLoading::OnStart()
{
	// Any target but HALL counts as a machine, and all machines share one scene.
	const bool isMachine = enterSlotsGame != HALL;
	Text page = isMachine ? "game_loading" : "hall_loading";
	// A target without a loading page is entered at once.
	if(!Asset::FindTemplate("slots_loading", page) || !Asset::LoadPrefab(node, "slots_loading", page))
		::LoadScene(isMachine ? Text(MACHINE) : enterSlotsGame);
}

REFLECT(SceneSlotsLoading, Component) {}
}
