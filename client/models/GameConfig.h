#pragma once

#include "LobbyMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// What the server lets windows offer: VIP levels and their words, cannon skins, wings. None until it has told.
struct GameConfig {
	static void SetGameVipConfig(const Json &config);
	static void SetGameGunConfig(List<int32_t> config);
	// Raises "evt_wing_config".
	static void SetGameWingConfig(List<int32_t> config);

	static inline PerPlayer<Map<int32_t, Text>> vipConfig = nullptr;
	// From the lowest number on.
	static inline PerPlayer<List<int32_t>> gunConfig = nullptr;
	static inline PerPlayer<List<int32_t>> wingConfig = nullptr;
	// The Sea Beast's, by group.
	static inline PerPlayer<Map<Text, List<NianReward>>> nianRewards;
};
}
