#include "Where.h"

#include "TableSeat.h"
#include "client/core/Global.h"
#include "engine/scene/App.h"

namespace Rivu {
void Where::SetScene(const Text &scene) { Global::SetScene(scene); }
bool Where::IsInLobby() { return IsLobbyScene(Global::currentScene()); }
bool Where::IsInSlotsHall() { return IsSlotsHallScene(Global::currentScene()); }
bool Where::IsInHall() { return IsLobbyScene(ActiveScene()) || ActiveScene() == "slotsHall"; }
bool Where::IsAtMachine() { return IsMachineScene(Global::currentScene()); }
bool Where::IsAtTable() { return TableSeat::playing; }
bool Where::IsInTableScene() { return IsTableScene(ActiveScene()); }
bool Where::IsBetweenScenes() { return ActiveScene() == "loading" || ActiveScene() == "slotsLoading"; }
bool Where::IsPlaying() { return IsAtTable() || IsAtMachine(); }
bool Where::IsAtLogin() { return IsLoginScene(ActiveScene()); }

bool Where::IsLobbyScene(const Text &scene) { return scene == "lobby"; }
bool Where::IsSlotsHallScene(const Text &scene) { return scene == "slots_hall"; }
bool Where::IsTableScene(const Text &scene) { return scene == "game"; }
bool Where::IsMachineScene(const Text &scene) { return scene == "slots_game"; }
bool Where::IsLoginScene(const Text &scene) { return scene == "slotsLogin"; }
bool Where::IsPlayScene(const Text &scene) { return IsTableScene(scene) || IsMachineScene(scene); }
}
