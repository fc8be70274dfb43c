#pragma once

#include "AchievementMessages.h"
#include "PerPlayer.h"

namespace Rivu {
// The player's artifacts, and by how much those in use raise what he wins and buys.
struct ArtifactData : Shared {
	static void Take(const GetArtifactInfo &msg);
	// What each level of it says.
	static List<Text> Levels(int32_t itemId) { return config.Get(itemId); }

	// Keys of texts, by the artifacts' ids: one a level, and what it does.
	static inline Map<int32_t, List<Text>> config;
	static inline PerPlayer<Map<int32_t, Text>> desc;
	static inline PerPlayer<std::vector<GetArtifactInfo::Item>> items;
	// In per cent. They stay when the relic is out of use.
	static inline PerPlayer<int32_t> reward_addition = 0, buy_addition = 0;
};
}
