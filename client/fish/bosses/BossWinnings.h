// What the player has won from a boss: while it swims, and once more when it has got away.
#pragma once

#include "client/core/Owned.h"
#include "client/fish/table/TableEvents.h"
#include "client/ui/widgets/CountUpLabel.h"

namespace Rivu {
// The coins that the player's shots have won from a boss so far, beside the boss's face. They have a fixed place over the player's skills:
// wherever they stood beside the boss, they would cover him or another fish.
class BossSum : public Component {
public:
	// Counts to the new sum of that boss.
	void Show(int newFishId, int64_t coins);
	void OnFrame() override;
	// When the player has caught him, the sum fades: the balance has it already, and the show counts what the catch brings.
	void OnBossCaught(const BossCaught &caught);

	Ref<CountUpLabel> sum;
	// The plaque with the sum.
	Ref<Node> panel;
	Ref<Image> face;
	// The boss is caught, and the sum fades.
	Owned<bool, BossSum> isGoing = false;

private:
	int fishId = 0;
};

// Shows the player the coins that fall out of a boss, and their sum once more when the boss has left.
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

	void ShowSum(int fishId, const Fight &fight);

	// The player's fight with each boss, by the id of the fish.
	std::map<int, Fight> fights;
	// The sum of the latest of them.
	Ref<BossSum> view;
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
