#pragma once

#include "client/core/PerPlayer.h"
#include "client/ui/scenes/SceneLoading.h"

namespace NS_SLOTS {
// The one way to the slots hall and to a machine.
class SceneSlotsLoading : public Component {
public:
	static constexpr const char *SCENE_SLOTS_LOADING = "slotsLoading";

	// The scenes to which it leads.
	static constexpr const char *HALL = "slotsHall";
	static constexpr const char *MACHINE = "slotsGame";

	// HALL, or a machine's name in small letters.
	static void LoadScene(const Text &target);
	// Opens a machine from any scene. `highestBet` is the one that the player's level allows; none without a limit.
	static void EnterMachine(const Text &folderName, int gameId, std::optional<int64_t> highestBet = std::nullopt);
	void OnStart() override;

	// Where the last LoadScene leads: HALL, or the machine.
	static const Text &Target() { return enterSlotsGame; }

private:
	static inline PerPlayer<Text> enterSlotsGame;
};
}
