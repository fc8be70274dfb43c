#include "SceneSlotsLoading.h"

#include "Settings.h"
#include "SlotsAudio.h"
#include "SlotsModel.h"
#include "View.h"

namespace NS_SLOTS {
void Slots::Enter(const Text &folderName, int gameId, int64_t maxBet)
{
	SlotsModel::Inst().Reset();
	GAME_NAME = folderName;
	GAME_ID = gameId;
	MAX_BET = maxBet;
	Settings::SetText("kLastSlotGameName", folderName);
	Settings::SetInt("kLastSlotGameId", gameId);
	SceneSlotsLoading::LoadScene(LowerName());
}

void SceneSlotsLoading::LoadScene(const Text &target)
{
	enterSlotsGame = target;
	::LoadScene(SCENE_SLOTS_LOADING);
	SlotsAudio::StopMusic();
}

// A place that needs no preparation is entered at once.
void SceneSlotsLoading::OnStart()
{
	SceneLoading::currentScene = SCENE_SLOTS_LOADING;
	bool isMachine = enterSlotsGame != "slotsHall" && enterSlotsGame != "slotsLogin";
	Text page = isMachine ? "game_loading" : "hall_loading";
	if(!Asset::Find("slots_loading", page) || !Asset::LoadPrefab(node, "slots_loading", page))
		::LoadScene(isMachine ? "slotsGame" : enterSlotsGame);
}

REFLECT(SceneSlotsLoading, Component) {}
}
