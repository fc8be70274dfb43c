// What the player has won from a boss that gets away.
#pragma once

#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
// Adds up the coins that fall out of a boss, and tells their sum when he has left. Until then the balance alone tells them: the show of a
// boss who is caught counts only what the catch brings, and would begin below a sum of the fight.
class BossWinnings : public Component {
public:
	void OnHit(const BulletHit &hit);
	void OnDrop(const BeastPaid &fallen);
	void OnFishGone(const FishGone &boss);

private:
	struct Fight {
		int hits = 0;
		int64_t coins = 0;
	};

	// The player's fight with each boss, by the id of the fish.
	std::map<int, Fight> fights;
};

// "Sky Hound got away", and what the player has won from it.
class BossEscapeNotice : public Component {
public:
	void ShowSum(int fishResId, int64_t coins);

	Ref<LabelBase> message, sum;
	// The panel with the sum, if there is one.
	Ref<Node> sumPanel;
};
}
