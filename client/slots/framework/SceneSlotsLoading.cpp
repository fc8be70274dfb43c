#include "SceneSlotsLoading.h"

#include "client/View.h"
#include "client/sound/SlotsAudio.h"

namespace NS_SLOTS {
void SceneSlotsLoading::LoadScene(const Text &target)
{
	enterSlotsGame = target;
	::LoadScene(SCENE_SLOTS_LOADING);
	SlotsAudio::StopMusic();
	Audio::StopMusic();
}

void SceneSlotsLoading::OnStart()
{
	const bool isMachine = enterSlotsGame != HALL;
	Text page = isMachine ? "game_loading" : "hall_loading";
	if(enterSlotsGame == "piggybank")
		SlotsAudio::PlayEffect("ui_piggybank");
	// A target without a loading page is entered at once.
	if(!Asset::FindTemplate("slots_loading", page) || !Asset::LoadPrefab(node, "slots_loading", page))
		::LoadScene(isMachine ? Text(MACHINE) : enterSlotsGame);
}

REFLECT(SceneSlotsLoading, Component) {}
}
