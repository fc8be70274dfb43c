// The one way to the slots hall, to a machine, and from there back to the login.
#pragma once

#include "PerPlayer.h"
#include "SceneLoading.h"

namespace NS_SLOTS {
using namespace Rivu;

class SceneSlotsLoading : public Component {
public:
	static constexpr const char *SCENE_SLOTS_LOADING = "slotsLoading";

	// "slotsHall", "slotsLogin", or a machine's name in small letters.
	static void LoadScene(const Text &target);
	void OnStart() override;

	// Where the last LoadScene leads to.
	static inline PerPlayer<Text> enterSlotsGame;
};
}
