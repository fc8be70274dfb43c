/*
 * Tells places apart by looking the scene's name up in a fixed table. Having a seat is asked of
 * TableSeat instead, because the table's scene is also on display while the player still waits for
 * one.
 */
#include "Where.h"

#include "TableSeat.h"
#include "client/core/Global.h"

using namespace std;

namespace Rivu {
Place Where::Current() { return PlaceOf(Global::currentScene()); }

Place Where::PlaceOf(const Text &scene)
{
	static const map<Text, Place> PLACES{
		{"slotsLogin", Place::LOGIN},
		{"loading", Place::LOADING},
		{"lobby", Place::LOBBY},
		{"game", Place::TABLE},
		{"slotsLoading", Place::SLOTS_LOADING},
		{"slots_hall", Place::SLOTS_HALL},
		{"slots_game", Place::MACHINE},
	};
	// The name must match exactly, also in upper and lower case: "Lobby" gives OTHER.
	auto place = PLACES.find(scene);
	return place == PLACES.end() ? Place::OTHER : place->second;
}

bool Where::IsAtTable() { return TableSeat::playing(); }
bool Where::IsBetweenScenes() { return Current() == Place::LOADING || Current() == Place::SLOTS_LOADING; }
bool Where::IsInSlotsGame() { return Current() == Place::SLOTS_LOADING || Current() == Place::SLOTS_HALL || Current() == Place::MACHINE; }
}
