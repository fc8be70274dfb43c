#pragma once

#include "RelicMessages.h"
#include "client/core/PerPlayer.h"

namespace Rivu {
// The player's relics, which the server calls artifacts, and their bonus on winnings and purchases.
struct ArtifactData : Shared {
	static void Apply(const RelicList &msg);
	static void Apply(const RelicTexts &msg);
	// Text keys of the effect at each level.
	static SharedList<Text> LevelTexts(int itemId) { return config.Get(itemId); }

	// By relic id, the text key of the description.
	static inline PerPlayer<Map<int, Text>, ArtifactData> desc;
	static inline PerPlayer<std::vector<RelicList::Item>, ArtifactData> items;
	// The relics' bonuses on rewards and purchases, in percent. The values stay when the relic is out of use.
	static inline PerPlayer<int, ArtifactData> reward_addition = 0, buy_addition = 0;

private:
	// By relic id, the text keys of the effect at each level.
	static inline PerPlayer<Map<int, SharedList<Text>>> config;
};
}
