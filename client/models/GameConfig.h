#pragma once

#include "client/core/PerPlayer.h"
#include "client/messages/SeaBeastMessages.h"

namespace Rivu {
// The server's settings for windows: VIP levels with their texts, cannon skins, wings. These are null until their messages arrive.
struct GameConfig {
	static void SetGameVipConfig(const Json &config);
	static void SetGameGunConfig(SharedList<int> config);
	// Raises "evt_wing_config".
	static void SetGameWingConfig(SharedList<int> config);
	static void SetBeastRewards(const Json &config);

	// The benefits of each VIP level: keys of texts.
	static inline PerPlayer<Map<int, Text>, GameConfig> vipConfig = nullptr;
	// The ids of the cannons on display, in ascending order.
	static inline PerPlayer<SharedList<int>, GameConfig> gunConfig = nullptr;
	static inline PerPlayer<SharedList<int>, GameConfig> wingConfig = nullptr;
	// Rewards of the Sea Beast, by group; none until they arrive.
	static inline PerPlayer<Map<Text, SharedList<NianReward>>, GameConfig> nianRewards;
};
}
