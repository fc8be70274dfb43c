#pragma once

#include "PerPlayer.h"
#include "SceneLoading.h"

namespace NS_SLOTS {
// The one way to the slots hall and to a machine.
class SceneSlotsLoading : public Component {
public:
	static constexpr const char *SCENE_SLOTS_LOADING = "slotsLoading";

	// The slots hall's scene, for LoadScene.
	static constexpr const char *HALL = "slotsHall";

	// HALL, or a machine's name in small letters.
	static void LoadScene(const Text &target);
	void OnStart() override;

	// The machine to which the last LoadScene leads.
	static inline PerPlayer<Text> enterSlotsGame;
};
}
