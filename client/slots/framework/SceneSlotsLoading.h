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
	void OnStart() override;

	// Where the last LoadScene leads: HALL, or the machine.
	static const Text &Target() { return enterSlotsGame; }

private:
	static inline PerPlayer<Text> enterSlotsGame;
};
}
