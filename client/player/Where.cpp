#include "Where.h"

#include "App.h"
#include "Global.h"
#include "TableSeat.h"

namespace Rivu {
void Where::SetScene(const Text &scene) { Global::currentScene = scene; }
bool Where::IsInLobby() { return Global::currentScene == "lobby"; }
bool Where::IsInSlotsHall() { return Global::currentScene == "slots_hall"; }
bool Where::IsInHall() { return ActiveScene() == "lobby" || ActiveScene() == "slotsHall"; }
bool Where::IsAtMachine() { return Global::currentScene == "slots_game"; }
bool Where::IsAtTable() { return TableSeat::playing; }
bool Where::IsInTableScene() { return ActiveScene() == "game"; }
bool Where::IsBetweenScenes() { return ActiveScene() == "loading" || ActiveScene() == "slotsLoading"; }
bool Where::IsPlaying() { return IsAtTable() || IsAtMachine(); }
bool Where::IsAtLogin() { return ActiveScene() == "slotsLogin"; }
bool Where::IsPlayScene(const Text &scene) { return scene == "game" || scene == "slots_game"; }
}
