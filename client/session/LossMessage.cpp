#include "LossMessage.h"

#include "client/fish/table/Game.h"
#include "client/ui/scenes/SceneLoading.h"
#include "engine/scene/App.h"

namespace Rivu {
void LossMessage::GoToHall()
{
	if(Game::playing || Where::IsInTableScene())
		Game::Release();
	if(Where::IsBetweenScenes())
		return;

	place = Where::IsAmongSlots() ? Place::SLOTS_HALL : Place::LOBBY;
	if(Where::Current() == place)
		return;
	if(place == Place::SLOTS_HALL)
		Engine::LoadScene("slotsHall");
	else
		SceneLoading::LoadScene("lobby");
}

bool LossMessage::CanShow() const { return place ? Where::Current() == place : !Where::IsBetweenScenes(); }

void LossMessage::Close()
{
	if(box)
		box->CloseWindow();
}
}
