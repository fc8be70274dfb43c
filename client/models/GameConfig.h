#pragma once

#include "LobbyMessages.h"
#include "OnePlayer.h"

namespace Rivu {
// What the server lets windows offer: VIP levels and their words, cannon skins, wings. None until it has told.
struct GameConfig {
	static void SetGameVipConfig(const Json &config);
	static void SetGameGunConfig(List<int32_t> config);
	// Raises "evt_wing_config".
	static void SetGameWingConfig(List<int32_t> config);

	static inline OnePlayer<Map<int32_t, Text>> vipConfig = nullptr;
	// From the lowest number on.
	static inline OnePlayer<List<int32_t>> gunConfig = nullptr;
	static inline OnePlayer<List<int32_t>> wingConfig = nullptr;
	// The big monster's, by group.
	static inline OnePlayer<Map<Text, List<NianReward>>> nianRewards;
};
}
