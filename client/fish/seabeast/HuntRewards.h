#pragma once

#include "client/messages/SeaBeastMessages.h"
#include "engine/core/Forward.h"

namespace Rivu {
// The rewards for the hunters of the Sea Beast.
struct HuntRewards {
	// Stands in place of a rank for the player who has killed the beast.
	static constexpr int KILLER = 0;

	// Claims the reward for the player's rank, once. `rewardView` shows it; without one, the reward window does.
	static void Claim(Ref<Node> rewardView = nullptr);
	// Shows the rewards of a hunt, or if empty, the usual ones of that rank or of the KILLER.
	static void Show(int rank, SharedList<NianReward> rewards, const SharedList<Ref<Image>> &icons,
		const SharedList<Ref<LabelBase>> &names);
};
}
