#include "SceneSlotsLoading.h"

#include "Products.h"
#include "Settings.h"
#include "SlotsAudio.h"
#include "SlotsModel.h"
#include "View.h"
#include "Where.h"

namespace NS_SLOTS {
// The part of Slots that leads to a machine; this scene follows below.
Text Slots::LowerName(const Text &folderName)
{
	Text name = Config::GetSlotNameLower(folderName);
	return name.empty() ? Texts::Lower(folderName) : name;
}

void Slots::SetMachine(const Text &folderName, int gameId)
{
	GAME_NAME = folderName;
	GAME_ID = gameId;
	Settings::SetText(LAST_NAME_SETTING, folderName);
	Settings::SetInt(LAST_ID_SETTING, gameId);
}

void Slots::Enter(const Text &folderName, int gameId, int64_t highestBet)
{
	SlotsModel::Inst().Reset();
	SetMachine(folderName, gameId);
	maxBet = highestBet;
	SceneSlotsLoading::LoadScene(LowerName());
}

void SceneSlotsLoading::LoadScene(const Text &target)
{
	enterSlotsGame = target;
	::LoadScene(SCENE_SLOTS_LOADING);
	SlotsAudio::StopMusic();
	Audio::StopMusic();
}

void SceneSlotsLoading::OnStart()
{
	Where::SetScene(SCENE_SLOTS_LOADING);
	const bool isMachine = enterSlotsGame != HALL;
	Text page = isMachine ? "game_loading" : "hall_loading";
	if(enterSlotsGame == "piggybank")
		SlotsAudio::PlayEffect("ui_piggybank");
	// A target without a loading page is entered at once.
	if(!Asset::Find("slots_loading", page) || !Asset::LoadPrefab(node, "slots_loading", page))
		::LoadScene(isMachine ? Text("slotsGame") : enterSlotsGame);
}

REFLECT(SceneSlotsLoading, Component) {}
}
