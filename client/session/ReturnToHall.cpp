/*
 * Gives up the table, picks the hall that belongs to the current place and loads it unless the
 * player is already there.
 */
#include "ReturnToHall.h"

#include "client/fish/table/Game.h"
#include "client/ui/scenes/SceneLoading.h"
#include "engine/scene/App.h"

using namespace std;

optional<Rivu::Place> Rivu::ReturnToHall()
{
	// The table is released even if a scene change then makes the function return none.
	if(Game::playing() || Where::IsInTableScene())
		Game::Release();
	if(Where::IsBetweenScenes())
		return nullopt;

	const Place hall = Where::IsInSlotsGame() ? Place::SLOTS_HALL : Place::LOBBY;
	if(Where::Current() == hall)
		return hall;
	if(hall == Place::SLOTS_HALL)
		::LoadScene("slotsHall");
	else
		SceneLoading::LoadScene("lobby");
	return hall;
}
