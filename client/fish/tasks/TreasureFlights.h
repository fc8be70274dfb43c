// The treasure on its way to the winner's cannon.
#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class FlyingCoins;

// Ten coins in two rows, and their amount.
class TreasureGoldFly : public Component {
public:
	void Fly(int seatId, Vec2 from, int64_t coins);

	Ref<FlyingCoins> coin;
	Ref<LabelBase> gold_text;
	Ref<Node> plate;

private:
	void Land();
};

// Up to forty diamonds in two rows, and their number.
class TreasureDiamondFly : public Component {
public:
	// From the middle of the table to the player.
	void Fly(int count);

	Ref<Node> diamondGo;
	Ref<LabelBase> text;
};
}
