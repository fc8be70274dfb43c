// What lay in the treasure, on its way to the cannon of whoever has won it. Who makes one fills in its fields.
#pragma once

#include "Component.h"

namespace Rivu {
class FlyingCoins;

// Ten coins in two rows, and how much they are.
class TreasureGoldFly : public Component {
public:
	void OnStart() override;

	Ref<FlyingCoins> coin;
	Ref<Lettering> gold_text;
	Vec2 ptFrom, ptTo;
	int seatId = 0;
	int64_t gold = 0;
	float goldDelayTime = 1;

private:
	void Land() { Audio::PlayEffect("gold_fly"); }
};

// One for each diamond.
class TreasureDiamondFly : public Component {
public:
	void OnStart() override;

	Ref<Node> diamondGo;
	Ref<Lettering> text;
	Vec2 ptFrom, ptTo;
	int seatId = 0, count = 0;
	float goldDelayTime = 1;
};
}
